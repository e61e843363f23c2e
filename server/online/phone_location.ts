import { Hono } from 'hono'
import { carriers, places, runs } from './phone_places'

/** Where a mobile number was given out, and by whom. Numbers stay on this server. */
export function phoneLocation(): Hono {
  return new Hono().get('/api/v1/vantor/phone-location', (c) => {
    const phone = c.req.query('phone') ?? ''
    const carrier = carrierOf(phone)
    if (!carrier) return c.json({ code: 404, msg: '这个号码不在已知的手机号段内' })
    const [mobileprovice, mobilearea, areacode] = placeOf(phone)
    return c.json({ code: 200, result: { mobileprovice, mobilearea, mobiletype: carrier, areacode } })
  })
}

/** Longer beginnings are more exact. */
function carrierOf(phone: string): string | undefined {
  return [4, 3, 2].map((length) => carriers[phone.slice(0, length)]).find(Boolean)
}

/** Nothing for the newest numbers. */
function placeOf(phone: string): readonly string[] {
  const block = Number(phone.slice(0, 7)) - 1_300_000
  let at = 0
  let line = 0
  for (const [, distance = '', place = ''] of runs.matchAll(/(\w+),(\w+)/g)) {
    at += Number.parseInt(distance, 36)
    if (at > block) break
    line = Number.parseInt(place, 36)
  }
  return line ? (places.split('\n')[line]?.split(' ') ?? []) : []
}
