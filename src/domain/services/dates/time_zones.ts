import moment from 'moment-timezone'

export interface ZonedTime {
  /** "2024-01-15": what people there see on their calendar, */
  readonly date: string
  /** "04:00:00": and on their clock. */
  readonly time: string
  /** Such as "CST" or "+04", as the time-zone database has it. */
  readonly abbreviation: string
  /** In minutes east of Greenwich, with daylight saving. */
  readonly offset: number
}

export function timeInZone(zoneId: string, instant: Date): ZonedTime {
  const zone = zoneOf(zoneId)
  const offset = -zone.utcOffset(instant.getTime())
  const [date = '', time = ''] = new Date(instant.getTime() + offset * 60_000).toISOString().split('T')
  return { date, time: time.slice(0, 8), abbreviation: zone.abbr(instant.getTime()), offset }
}

/** The instant at which the clocks of the zone show "2024-03-10T02:30". A time that they skip moves on by the gap. */
export function instantInZone(zoneId: string, shown: string): Date {
  const asIfUtc = Date.parse(`${shown}Z`)
  return new Date(asIfUtc + zoneOf(zoneId).parse(asIfUtc) * 60_000)
}

function zoneOf(id: string): moment.MomentZone {
  const zone = moment.tz.zone(id)
  if (!zone) throw new Error(`没有时区 ${id}`)
  return zone
}
