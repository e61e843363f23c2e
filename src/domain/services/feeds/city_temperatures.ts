import { parseReal } from '@/core/number_text'
import { readReply, textIn } from '@/core/reply'

export interface CityTemperature {
  readonly city: string
  /** In degrees Celsius. */
  readonly temperature: number
}

/** Those of the same temperature keep this order. */
export const mappedCities: readonly string[] = [
  '北京',
  '上海',
  '广州',
  '深圳',
  '成都',
  '重庆',
  '武汉',
  '杭州',
  '南京',
  '西安',
  '长沙',
  '哈尔滨',
]

export function readTemperature(reply: string): number {
  const temperature = parseReal(textIn(readReply(reply), 'temperature') ?? '')
  if (temperature === undefined || !Number.isFinite(temperature)) throw new Error('没有气温')
  return temperature
}

export function warmestFirst(readings: readonly CityTemperature[]): CityTemperature[] {
  return readings.toSorted((one, other) => other.temperature - one.temperature)
}
