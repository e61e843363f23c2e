import { readReply, textIn } from '@/core/reply'

export const provinces =
  '北京 上海 天津 重庆 河北 山西 内蒙古 辽宁 吉林 黑龙江 江苏 浙江 安徽 福建 江西 山东 河南 湖北 湖南 广东 广西 海南 四川 贵州 云南 西藏 陕西 甘肃 青海 宁夏 新疆'.split(
    ' ',
  )

/** In yuan for a litre, as the service writes it; "-" for what isn't sold there. */
export interface OilPrices {
  readonly p92: string
  readonly p95: string
  readonly p98: string
  readonly p0: string
  readonly time: string
}

export function readOilPrices(reply: string): OilPrices {
  const answer = readReply(reply)
  const given = answer.get('newslist') ?? answer.get('result')
  const prices = Array.isArray(given) ? given[0] : given
  if (!(prices instanceof Map)) throw new Error('服务没有返回油价')
  const text = (key: string) => textIn(prices, key) ?? '-'
  return { p92: text('p92'), p95: text('p95'), p98: text('p98'), p0: text('p0'), time: text('time') }
}
