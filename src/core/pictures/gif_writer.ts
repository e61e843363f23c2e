import { joinBytes } from '../bytes'
import { boundsOf, boxAround } from './bounds'
import { type FilmColours, filmColours } from './film_colours'
import { packPixels } from './gif_packing'
import type { ImageSize } from './image_size'
import { exact } from './quantize'
import type { Box, Raster } from './raster'

interface GifRules {
  /** 0 repeats for ever; without it the file plays once. */
  readonly loop?: number | undefined
  /** For all pictures. Without them each keeps its own, as far as a GIF can hold them. */
  readonly colours?: FilmColours | undefined
  /** How far a pixel may lie off, in each channel, for a smaller file. */
  readonly loss?: number
}

interface Waiting {
  /** 0 where nothing is. */
  readonly pixels: Uint32Array
  /** In hundredths of a second. */
  readonly delay: number
}

interface Indexed {
  /** Places in the colours. */
  readonly pixels: Uint8Array
  readonly colours: Uint32Array
  readonly isShared: boolean
}

/** Writes an animation picture by picture, of each only what changes. */
export function startGif({ width, height }: ImageSize, { loop, colours, loss = 0 }: GifRules = {}) {
  const parts: Uint8Array[] = []
  /** What the pictures so far have left; before the first nothing. */
  const shown = new Uint32Array(width * height)
  /** The colours of all pictures that find room in one palette. */
  let shared: ReadonlyMap<number, number> = new Map([[0, 0]])
  const isNews = new Uint8Array(width * height)
  let first: Waiting | undefined
  let waiting: Waiting | undefined

  const indexed = (pixels: Uint32Array<ArrayBuffer>, box: Box): Indexed | undefined => {
    for (const known of [shared, new Map<number, number>()]) {
      const places = new Map(known)
      const found = exact(rasterOf(pixels, box), places)
      if (!found) continue
      const isShared = known === shared
      if (isShared) shared = places
      return { pixels: found.pixels, colours: Uint32Array.from(places.keys()), isShared }
    }
    return undefined
  }

  const write = ({ pixels, delay }: Waiting, next?: Waiting) => {
    // What a thing leaves behind is seen more easily than a change within it.
    const look = (at: number) => {
      isNews[at] = isNear(pixels[at] as number, shown[at] as number, loss / 2) ? 0 : 1
      return isNews[at] === 1
    }
    // Only emptying a picture's whole place makes something transparent again.
    const gone = next?.pixels.includes(0) && boundsOf(width, height, (at) => pixels[at] !== 0 && next.pixels[at] === 0)
    const box = boxAround(boundsOf(width, height, look), gone || undefined) ?? { left: 0, top: 0, width: 1, height: 1 }
    const whole = new Uint32Array(box.width * box.height)
    const news = new Uint32Array(box.width * box.height)
    eachIn(box, width, (at, to) => {
      whole[to] = pixels[at] as number
      if (isNews[at]) news[to] = pixels[at] as number
    })
    const [first, second] = turnsIn(news) < turnsIn(whole) ? [news, whole] : [whole, news]
    const found = indexed(first, box) ?? indexed(second, box) ?? indexed(withFewColours(news, box), box)
    if (!found) throw new Error('too many colours')
    parts.push(encoded(found, box, { delay, disposal: gone ? 2 : 1, loss }))
    eachIn(box, width, (at, to) => {
      const colour = found.colours[found.pixels[to] as number]
      shown[at] = gone ? 0 : colour || (shown[at] as number)
    })
  }

  return {
    /** Pixels are there or not: those that are hardly there go. */
    add(picture: Raster, delay: number): void {
      const whole = withoutHalfTransparency(picture)
      const next = { pixels: colours?.(whole) ?? new Uint32Array(whole.data.buffer), delay }
      if (waiting) write(waiting, next)
      waiting = next
      first ??= next
    },
    end(): Uint8Array<ArrayBuffer> {
      // When it repeats, some programs draw the first picture over the last.
      if (waiting) write(waiting, loop === undefined ? undefined : first)
      const size = [...short(width), ...short(height)]
      const repeats = loop === undefined ? [] : [0x21, 0xff, 11, ...latin1('NETSCAPE2.0'), 3, 1, ...short(loop), 0]
      const start = Uint8Array.of(...latin1('GIF89a'), ...size, 0xf7, 0, 0)
      const palette = paletteOf(Uint32Array.from(shared.keys()), 8)
      return joinBytes([start, palette, Uint8Array.from(repeats), ...parts, Uint8Array.of(0x3b)])
    },
  }
}

function rasterOf(pixels: Uint32Array<ArrayBuffer>, { width, height }: ImageSize): Raster {
  return { width, height, data: new Uint8ClampedArray(pixels.buffer) }
}

/** A copy. All that isn't there shares one colour. */
function withoutHalfTransparency({ width, height, data }: Raster): Raster {
  const pixels = new Uint32Array(data.slice().buffer)
  for (let at = 0; at < pixels.length; at++) {
    const pixel = pixels[at] as number
    pixels[at] = pixel >>> 31 ? pixel | 0xff000000 : 0
  }
  return rasterOf(pixels, { width, height })
}

function withFewColours(pixels: Uint32Array<ArrayBuffer>, box: Box): Uint32Array<ArrayBuffer> {
  const picture = rasterOf(pixels, box)
  return filmColours([picture])(picture)
}

function isNear(one: number, other: number, distance: number): boolean {
  if (one === other) return true
  if (distance === 0 || one === 0 || other === 0) return false
  return (
    Math.abs((one & 255) - (other & 255)) <= distance &&
    Math.abs(((one >> 8) & 255) - ((other >> 8) & 255)) <= distance &&
    Math.abs(((one >> 16) & 255) - ((other >> 16) & 255)) <= distance
  )
}

/** Visits the box's pixels by their places in the picture, which is so wide, and in the box. */
function eachIn({ left, top, width, height }: Box, across: number, visit: (at: number, to: number) => void): void {
  for (let row = 0, to = 0; row < height; row++) {
    const start = (top + row) * across + left
    for (let at = start; at < start + width; at++, to++) visit(at, to)
  }
}

/** The fewer there are, the smaller a picture packs. */
function turnsIn(pixels: Uint32Array): number {
  let turns = 0
  for (let at = 1; at < pixels.length; at++) if (pixels[at] !== pixels[at - 1]) turns++
  return turns
}

const short = (value: number) => [value & 255, value >> 8]
const latin1 = (text: string) => Array.from(text, (letter) => letter.charCodeAt(0))

/** The format knows palettes of 2, 4 … 256 colours. */
function paletteOf(colours: Uint32Array, bits: number): Uint8Array {
  const bytes = new Uint8Array(3 << bits)
  for (const [place, colour] of colours.entries()) {
    bytes.set([colour & 255, (colour >> 8) & 255, (colour >> 16) & 255], 3 * place)
  }
  return bytes
}

function encoded(
  { pixels, colours, isShared }: Indexed,
  { left, top, width, height }: Box,
  { delay, disposal, loss }: { delay: number; disposal: number; loss: number },
): Uint8Array {
  const transparent = colours.indexOf(0)
  const bits = isShared ? 8 : Math.max(2, Math.ceil(Math.log2(colours.length)))
  const control = [(disposal << 2) | (transparent < 0 ? 0 : 1), ...short(delay), Math.max(0, transparent), 0]
  const place = [...short(left), ...short(top), ...short(width), ...short(height), isShared ? 0 : 0x80 | (bits - 1)]
  const head = Uint8Array.of(0x21, 0xf9, 4, ...control, 0x2c, ...place)
  const packed = packPixels(pixels, bits, loss > 0 ? likesIn(colours, loss) : undefined)
  return joinBytes([head, ...(isShared ? [] : [paletteOf(colours, bits)]), packed])
}

/** For each colour the places of those that may stand for it, the closest first. */
function likesIn(colours: Uint32Array, loss: number): Uint8Array[] {
  const distance = (one: number, other: number) =>
    [0, 8, 16].reduce((sum, shift) => sum + Math.abs(((one >> shift) & 255) - ((other >> shift) & 255)), 0)
  return Array.from(colours, (colour) => {
    const near = [...colours.keys()].filter((place) => isNear(colours[place] as number, colour, loss))
    near.sort((one, other) => distance(colours[one] as number, colour) - distance(colours[other] as number, colour))
    return Uint8Array.from(near)
  })
}
