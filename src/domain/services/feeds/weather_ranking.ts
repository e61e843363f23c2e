import { isPlainObject, plainJsonIn } from '@/core/plain_object'

export interface WeatherRanking {
  readonly updateTime: string
  readonly stations: readonly RankedPlace[]
}

export interface RankedPlace {
  readonly province: string
  readonly city: string
  /** Where in the city the temperature is from. */
  readonly position: string
  /** In degrees Celsius. */
  readonly temperature: number
}

/** The places keep the order of the reply. */
export function readWeatherRanking(text: string): WeatherRanking {
  const reply = plainJsonIn(text)
  if (!isPlainObject(reply)) throw new Error('天气排行响应格式异常')
  const data = isPlainObject(reply.data) ? reply.data.data : undefined
  if (!isPlainObject(data) || !Array.isArray(data.stations)) throw new Error('天气排行缺少站点数据')
  const stations = data.stations.flatMap((row: unknown) => {
    if (!Array.isArray(row) || typeof row[5] !== 'number') return []
    const [province = '', city = '', position = ''] = row.slice(0, 3).map(label)
    return [{ province, city, position, temperature: row[5] }]
  })
  if (stations.length === 0) throw new Error('天气排行没有有效站点')
  return { updateTime: label(data.formatTime), stations }
}

function label(value: unknown): string {
  return String(value ?? '').trim()
}
