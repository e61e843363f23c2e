import type { JsonObject } from '@/core/json'
import { parseReal } from '@/core/number_text'
import { listIn, readReply, textIn } from '@/core/reply'

export interface Storm {
  readonly name: string
  readonly englishName: string
  /** Otherwise it is the last one that was. */
  readonly isActive: boolean
  readonly updated?: string
  /** Where it was seen, the first place first. Nothing is known yet of some that are on their way. */
  readonly track: readonly StormPoint[]
}

interface StormPoint {
  /** In degrees to the east and to the north. */
  readonly place: readonly [number, number]
  readonly power?: string
  readonly speed?: string
  readonly pressure?: string
}

/** Those that are on their way, the nearest first, or the last one that was; none before the first of a year. */
export function readStorms(reply: string): Storm[] {
  const nearest = readReply(reply)
  const others = listIn(nearest, 'others').filter((other) => other instanceof Map)
  return [nearest, ...others].flatMap((storm) => stormOf(storm) ?? [])
}

function stormOf(storm: JsonObject): Storm | undefined {
  const track = listIn(storm, 'path').flatMap((point): StormPoint[] => {
    if (!(point instanceof Map)) return []
    const place = ['lng', 'lat'].map((name) => parseReal(textIn(point, name) ?? '') ?? Number.NaN)
    const [east = 0, north = 0] = place
    if (!place.every(Number.isFinite)) return []
    const [power, speed, pressure] = ['power', 'speed', 'pressure'].map((name) => textIn(point, name))
    return [{ place: [east, north], power, speed, pressure }]
  })
  const status = textIn(storm, 'status')
  if (status === 'none' || (status !== 'active' && track.length === 0)) return undefined
  return {
    name: textIn(storm, 'name') ?? '',
    englishName: textIn(storm, 'name_en') ?? '',
    isActive: status === 'active',
    updated: textIn(storm, 'update_time'),
    track,
  }
}
