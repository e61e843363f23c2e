import { offsetText } from './clock'
import { timeInZone, type ZonedTime } from './time_zones'

export interface WorldCity {
  readonly name: string
  readonly zoneId: string
  readonly country: string
}

export interface WorldClockReading extends ZonedTime {
  readonly city: WorldCity
  readonly offsetText: string
}

const cities: readonly WorldCity[] = (
  [
    ['北京', 'Asia/Shanghai', '中国'],
    ['东京', 'Asia/Tokyo', '日本'],
    ['首尔', 'Asia/Seoul', '韩国'],
    ['新加坡', 'Asia/Singapore', '新加坡'],
    ['曼谷', 'Asia/Bangkok', '泰国'],
    ['新德里', 'Asia/Kolkata', '印度'],
    ['迪拜', 'Asia/Dubai', '阿联酋'],
    ['莫斯科', 'Europe/Moscow', '俄罗斯'],
    ['伦敦', 'Europe/London', '英国'],
    ['巴黎', 'Europe/Paris', '法国'],
    ['柏林', 'Europe/Berlin', '德国'],
    ['开罗', 'Africa/Cairo', '埃及'],
    ['约翰内斯堡', 'Africa/Johannesburg', '南非'],
    ['纽约', 'America/New_York', '美国'],
    ['芝加哥', 'America/Chicago', '美国'],
    ['洛杉矶', 'America/Los_Angeles', '美国'],
    ['圣保罗', 'America/Sao_Paulo', '巴西'],
    ['悉尼', 'Australia/Sydney', '澳大利亚'],
    ['奥克兰', 'Pacific/Auckland', '新西兰'],
  ] as const
).map(([name, zoneId, country]) => ({ name, zoneId, country }))

export function readAll(instant: Date): readonly WorldClockReading[] {
  return cities.map((city) => {
    const shown = timeInZone(city.zoneId, instant)
    return { city, ...shown, offsetText: offsetText(shown.offset) }
  })
}

/** "北京（中国） 2026-08-03 19:30:05 CST UTC+08:00" */
export function copyText({ city, date, time, abbreviation, offsetText }: WorldClockReading): string {
  return `${city.name}（${city.country}） ${date} ${time} ${abbreviation} ${offsetText}`
}
