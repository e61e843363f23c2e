import { listIn, memberOf, objectIn, readAcceptedReply, readReply, textIn } from '@/core/reply'
import { trim } from '@/core/text'

/** Texts that come as they are. */
export function parsePlainText(reply: string): string {
  const text = trim(reply)
  if (!text) throw new Error('服务返回了空内容')
  return text
}

export function parseCrazyThursday(reply: string): string {
  const text = trim(textIn(objectIn(readReply(reply), 'data'), 'text') ?? '')
  if (!text) throw new Error('没有获取到文案')
  return text
}

export interface Dialogue {
  readonly question: string
  readonly answer: string
}

export function parseRuozhiba(reply: string): Dialogue {
  const data = objectIn(readAcceptedReply(reply), 'data')
  const question = trim(textIn(data, 'instruction') ?? '')
  if (!question) throw new Error('没有获取到问题')
  return { question, answer: trim(textIn(data, 'output') ?? '') }
}

/** By their labels, in the order shown; "-" for what the service doesn't know. */
export function parsePhoneLocation(reply: string): Readonly<Record<string, string>> {
  const result = objectIn(readAcceptedReply(reply), 'result')
  const members = {
    省份: 'mobileprovice',
    城市: 'mobilearea',
    运营商: 'mobiletype',
    区号: 'areacode',
    邮编: 'postcode',
  }
  return Object.fromEntries(Object.entries(members).map(([label, key]) => [label, textIn(result, key) ?? '-']))
}

/** Services call the same by different names: the first that is there counts. */
const trademarkMembers = {
  name: ['tmName', 'name'],
  regNo: ['regNo'],
  applicant: ['applicantCn', 'applicant'],
  intCls: ['intCls', 'category'],
  appDate: ['appDate', 'regDate'],
  status: ['status', 'statusName'],
} as const

export type TrademarkResult = Readonly<Record<keyof typeof trademarkMembers, string>>

export function parseTrademarks(reply: string): readonly TrademarkResult[] {
  return listIn(readAcceptedReply(reply), 'data').map((value) => {
    const trademark = memberOf(value)
    const textOf = (keys: readonly string[]) =>
      keys.map((key) => textIn(trademark, key)).find((text) => text !== undefined)
    return Object.fromEntries(
      Object.entries(trademarkMembers).map(([name, keys]) => [name, textOf(keys) ?? '-']),
    ) as TrademarkResult
  })
}

export interface GarbageResult {
  readonly name: string
  /** 0 recyclable, 1 hazardous, 2 kitchen waste, any other number the rest. */
  readonly type: number
  readonly explain: string
  readonly tip: string
}

export function parseGarbage(reply: string): readonly GarbageResult[] {
  const object = readAcceptedReply(reply)
  const lists = [
    [object, 'list'],
    [objectIn(object, 'result'), 'list'],
    [object, 'newslist'],
  ] as const
  const [holder, key] = lists.find(([holder, key]) => holder.get(key) != null) ?? lists[0]
  return listIn(holder, key).map((value) => {
    const item = memberOf(value)
    const type = item.get('type') ?? 0
    if (!/^(number|bigint)$/.test(typeof type)) throw new Error('服务返回的数据格式不正确')
    return {
      name: textIn(item, 'name') ?? '-',
      type: Math.trunc(Number(type)),
      explain: textIn(item, 'explain') ?? '',
      tip: textIn(item, 'tip') ?? '',
    }
  })
}

/** How many balls each lottery draws in the second colour. */
const blueCounts = { ssq: 1, dlt: 2, kl8: 0 } as const
export type LotteryKind = keyof typeof blueCounts

export interface LotteryDraw {
  readonly issue: string
  readonly openTime: string
  readonly saleMoney: string
  /** As they are written, such as "05". */
  readonly reds: readonly string[]
  readonly blues: readonly string[]
}

export function parseLottery(reply: string, kind: LotteryKind): readonly LotteryDraw[] {
  const numbersIn = (text = '') => text.split(/\s+/).filter(Boolean)
  return listIn(readAcceptedReply(reply), 'data').map((value) => {
    const draw = memberOf(value)
    const numbers = numbersIn(textIn(draw, 'drawnumber'))
    const blues = numbersIn(textIn(draw, 'blue') ?? textIn(draw, 'bluenumber'))
    const reds = blues.length > 0 ? numbers.length : numbers.length - blueCounts[kind]
    return {
      issue: textIn(draw, 'issue') ?? '-',
      openTime: textIn(draw, 'opentime') ?? textIn(draw, 'openTime') ?? '-',
      saleMoney: textIn(draw, 'salemoney') ?? '-',
      reds: numbers.slice(0, reds),
      blues: [...numbers.slice(reds), ...blues],
    }
  })
}

/** By their labels, in the order shown. */
export function parseHonorPower(reply: string): Readonly<Record<string, string>> {
  const power = objectIn(readAcceptedReply(reply), 'data')
  const of = (key: string) => textIn(power, key) ?? '-'
  const ranked = (place: string) => `${of(place)} · ${of(`${place}Power`)}`
  return {
    英雄: of('name'),
    平台: of('platform'),
    最低省标: ranked('province'),
    最低市标: ranked('city'),
    最低区标: ranked('area'),
    国标参考: of('guobiao'),
    更新时间: of('updatetime'),
  }
}
