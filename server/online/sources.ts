const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

interface Source {
  /** As pages name it. */
  readonly title: string
  /**
   * `SOURCE_…` with the name of the row sets another one; an empty one switches the source off. Whoever answers with texts
   * can have several, with spaces between them: they are asked in turn.
   */
  readonly address?: string
  /** How long an answer is given without asking again. Without this and the next one, answers are never stored. */
  readonly fresh?: number
  /** How long an answer stands in for a source that is away. */
  readonly kept?: number
  /** The tools that ask it. One is switched off while nobody whom it asks has an address. */
  readonly tools?: readonly string[]
}

/** Those without an address are services that the operator has to bring. */
const rows = {
  CURRENCY: {
    title: '欧洲中央银行',
    address: 'https://www.ecb.europa.eu/stats/eurofxref/eurofxref-daily.xml',
    fresh: 6 * hour,
    kept: 365 * day,
    tools: ['currency'],
  },
  FEEDS: {
    title: '60 秒资讯',
    address: 'https://60s.viki.moe https://60s.b23.run',
    fresh: 5 * minute,
    kept: 7 * day,
    tools: [
      'box-office-ranking',
      'crazy-thursday-copy',
      'funny-jokes',
      'gold-price-today',
      'idiom-dictionary',
      'instant-hot-list',
      'morning-paper',
      'oil-price',
      'quirky-dialogue',
      'random-song',
      'today-in-history',
      'translation',
    ],
  },
  FEEDS_COPY: {
    title: '60 秒资讯备用线路',
    address: 'https://60s-static.viki.moe',
    fresh: hour,
    kept: 7 * day,
    tools: ['morning-paper'],
  },
  WEATHER: {
    title: '开放气象数据',
    address: 'https://api.open-meteo.com',
    // It answers for 10,000 places a day, and there are nearly 400.
    fresh: hour,
    kept: day,
    tools: ['china-temperature-map', 'weather-ranking'],
  },
  TYPHOON: {
    title: '中央气象台',
    address: 'https://typhoon.nmc.cn',
    fresh: 10 * minute,
    kept: 6 * hour,
    tools: ['typhoon-tracker'],
  },
  GOLD: {
    title: '上海黄金交易所',
    address: 'https://www.sge.com.cn',
    fresh: 10 * minute,
    kept: 7 * day,
    tools: ['gold-price-history'],
  },
  GOLD_COPY: {
    title: '东方财富',
    address: 'https://push2his.eastmoney.com',
    fresh: 10 * minute,
    kept: 7 * day,
    tools: ['gold-price-history'],
  },
  STOCKS: {
    title: '东方财富',
    address: 'https://push2.eastmoney.com',
    fresh: minute,
    kept: 7 * day,
    tools: ['stock-ranking'],
  },
  STOCKS_COPY: {
    title: '腾讯财经',
    address: 'https://proxy.finance.qq.com',
    fresh: minute,
    kept: 7 * day,
    tools: ['stock-ranking'],
  },
  WELFARE_LOTTERY: {
    title: '中国福彩网',
    address: 'https://www.cwl.gov.cn',
    fresh: 10 * minute,
    kept: 7 * day,
    tools: ['lottery-results'],
  },
  SPORTS_LOTTERY: {
    title: '中国体彩网',
    address: 'https://webapi.sporttery.cn',
    fresh: 10 * minute,
    kept: 7 * day,
    tools: ['lottery-results'],
  },
  LOTTERY_COPY: {
    title: '中彩网',
    address: 'https://jc.zhcw.com',
    fresh: 10 * minute,
    kept: 7 * day,
    tools: ['lottery-results'],
  },
  ENGLISH: {
    title: '扇贝',
    address: 'https://apiv3.shanbay.com',
    fresh: hour,
    kept: 7 * day,
    tools: ['daily-english'],
  },
  RUMOURS: { title: '新华网', address: 'https://so.news.cn', fresh: hour, kept: 7 * day, tools: ['rumor-refutation'] },
  PICTURES: {
    title: '开放图库',
    address: 'https://api.openverse.org',
    fresh: day,
    kept: 30 * day,
    tools: ['random-flowers'],
  },
  IP: { title: 'IP 归属地查询', address: 'https://ipwho.is', tools: ['global-ip-lookup'] },
  // Its free plan has no HTTPS.
  IP_COPY: { title: 'IP 归属地备用线路', address: 'http://ip-api.com', tools: ['global-ip-lookup'] },

  AI: { title: 'AI 服务', tools: ['love-talk'] },
  BUYER_SHOW: { title: '买家秀服务' },
  CLOUD_DRIVE: { title: '网盘解析服务', tools: ['lanzou-link-parser'] },
  FACE_CODES: { title: '捏脸码服务', tools: ['peace-face-codes'] },
  FUNNY_NEWS: { title: '沙雕新闻服务', tools: ['shadiao-news'] },
  HERO_POWER: { title: '战力查询服务', tools: ['honor-power-query'] },
  MOVIE_LINES: { title: '台词搜索服务', tools: ['movie-line-search'] },
  QUESTIONS: { title: '问答服务', tools: ['ruozhiba-qa'] },
  SPOOF_SONG: { title: '歌曲服务', tools: ['quillo-song'] },
  TRADEMARKS: { title: '商标查询服务', tools: ['trademark-search'] },
  VIDEO_PARSE: { title: '视频解析服务' },
  VOICES: { title: '语音服务', tools: ['random-sassy-voice'] },
} satisfies Readonly<Record<string, Source>>

export type SourceName = keyof typeof rows

/** Everyone whom the server asks for the online tools. */
export const sources: Readonly<Record<SourceName, Source>> = rows
const names = Object.keys(sources) as SourceName[]

/** Where each source is asked; those that aren't named are switched off. */
export type SourceAddresses = Readonly<Partial<Record<SourceName, string>>>

/** As the server's settings say. */
export function sourceAddresses(): SourceAddresses {
  return Object.fromEntries(names.map((name) => [name, process.env[`SOURCE_${name}`] ?? sources[name].address]))
}

/** For the app's configuration: the tools for which nobody is left to ask. */
export function missingTools(addresses: SourceAddresses): Readonly<Record<string, { readonly enabled: false }>> {
  const toolsOf = (asked: readonly SourceName[]) => asked.flatMap((name) => sources[name].tools ?? [])
  const served = new Set(toolsOf(names.filter((name) => addresses[name])))
  const missing = toolsOf(names).filter((id) => !served.has(id))
  return Object.fromEntries(missing.map((id) => [`tool.${id}`, { enabled: false }]))
}
