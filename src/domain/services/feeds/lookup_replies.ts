import type { JsonObject, JsonValue } from '@/core/json'
import { plainTextOfMarkup } from '@/core/markup'
import { listIn, memberOf, objectIn, readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

/** Values by their labels, in the order shown and copied. */
export type Row = Readonly<Record<string, string>>

export function rowsAsText(rows: readonly Row[]): string {
  const lines = (row: Row) => Object.entries(row).map(([label, value]) => `${label}：${value}`)
  return rows.map((row) => lines(row).join('\n')).join('\n\n')
}

const fault = '返回数据格式不正确'

export function parseIp(reply: string): readonly Row[] {
  const place = readReply(reply, fault)
  if (place.get('success') !== true) throw new Error(textIn(place, 'message') ?? '查询失败')
  const of = (key: string, otherwise = '-') => textIn(place, key) ?? otherwise
  return [
    {
      IP: of('ip'),
      归属地: trim(`${of('country')} ${of('region', '')} ${of('city', '')}`),
      国家代码: of('country_code'),
      坐标: `${of('latitude')}, ${of('longitude')}`,
      时区: textIn(objectIn(place, 'timezone'), 'id') ?? '-',
    },
  ]
}

export const parseIdioms = (reply: string) =>
  rowsOf(listIn(objectIn(accepted(reply, '查询失败'), 'result'), 'list'), {
    成语: 'chengyu',
    拼音: 'pinyin',
    '释义/典故': 'diangu',
    出处: 'chuchu',
    例句: 'fanli',
  })

export const parseBoxOffice = (reply: string) =>
  rowsOf(listIn(accepted(reply, '获取失败'), 'data'), {
    排名: 'top',
    影片: 'movieName',
    上映信息: 'releaseInfo',
    累计票房: 'sumBoxDesc',
    票房占比: 'boxRate',
    排片场次: 'showCount',
  })

export function parseGoldPrices(reply: string): readonly Row[] {
  const prices = accepted(reply, '获取失败')
  return listIn(prices, 'data').map((value) => {
    const price = memberOf(value)
    const of = (key: string) => textIn(price, key) ?? '-'
    return {
      名称: of('title'),
      买入价: of('buyprice'),
      回收价: of('recycleprice'),
      '最高/最低': `${of('maxprice')} / ${of('minprice')}`,
      涨跌: of('changepercent'),
      日期: textIn(price, 'date') ?? textIn(prices, 'time') ?? '-',
    }
  })
}

export const parseBloodType = (reply: string) =>
  rowsOf([objectIn(accepted(reply, '查询失败'), 'data')], { 可能血型: 'possible', 不可能血型: 'impossible' })

const event = /<dl class="tih-item">\s*<dt><em>(\d+)<\/em>\.\s*(.*?)<\/dt>\s*<dd>(.*?)<\/dd>\s*<\/dl>/gis
const details = /<div class="desc">(.*?)<\/div>/is
/** The same page as a text, in which each event begins with a number between underscores. */
const eventInText =
  /_\d+_\.\s*(\d{1,4})年[-—]?([^\r\n!]+)(?:!\[[^\]]*\]\([^)]*\))?\s*\r?\n\s*\r?\n([\s\S]*?)(?=\r?\n_\d+_\.|$)/g

/** A page without events gives none. */
export function parseHistoryHtml(page: string): readonly Row[] {
  const events = [...page.matchAll(event)].map(([, number = '', title = '', text = '']) => ({
    年份: number,
    事件: plainTextOfMarkup(title),
    详情: plainTextOfMarkup(details.exec(text)?.[1] ?? text),
  }))
  if (events.length > 0)
    return events.every(({ 年份 }, index) => Number(年份) === index + 1) ? events.map(dated) : events
  return [...page.matchAll(eventInText)].map(([, year = '', title = '', text = '']) => ({
    年份: year,
    事件: trim(title),
    详情: trim(text.replace(/!\[[^\]]*\]\([^)]*\)/g, '')),
  }))
}

/** Some lists count their events; the year then begins the event itself. */
function dated<Event extends { 事件: string }>(row: Event): Event {
  const [, year, title] = /^(\d{1,4})年[-—\s]*(.*)$/s.exec(row.事件) ?? []
  return year && title ? { ...row, 年份: year, 事件: title } : row
}

function accepted(reply: string, otherwise: string): JsonObject {
  const object = readReply(reply, fault)
  const code = object.get('code')
  if (typeof code === 'string' || Number(code) !== 200) throw new Error(textIn(object, 'msg') ?? otherwise)
  return object
}

function rowsOf(values: readonly JsonValue[], members: Row): readonly Row[] {
  return values.map((value) => {
    const object = memberOf(value)
    return Object.fromEntries(Object.entries(members).map(([label, key]) => [label, textIn(object, key) ?? '-']))
  })
}
