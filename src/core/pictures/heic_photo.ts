import { bytesOf, joinBytes, textAt } from '../bytes'
import { boxesIn, type HeifBox } from './heif_boxes'

/** A HEIC photo as phones write it: one picture, or tiles that make one, compressed as a film's frames are. */
export interface HeicPhoto {
  /** The tiles one after the other, as a film that decoders read. */
  readonly film: Uint8Array<ArrayBuffer>
  readonly columns: number
  readonly rows: number
  /** What is seen of the tiles; a photo taken upright may lie on its side. */
  readonly seen: { readonly left: number; readonly top: number; readonly width: number; readonly height: number }
  /** How it has to be turned, as photo notes say it. */
  readonly orientation: number
  /** What its colours mean, an ICC profile. */
  readonly profile: Uint8Array | undefined
}

/** Nothing for other files, and for kinds of HEIC that phones don't write. */
export function readHeicPhoto(bytes: Uint8Array): HeicPhoto | undefined {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  try {
    return photoIn(view)
  } catch (error) {
    // The file ends early, or tells of places that it doesn't have.
    if (error instanceof RangeError) return undefined
    throw error
  }
}

function photoIn(view: DataView): HeicPhoto | undefined {
  const meta = boxesIn(view, 0, view.byteLength).find(({ kind }) => kind === 'meta')
  if (!meta) return undefined
  const parts = boxesIn(view, meta.from + 4, meta.to)
  const part = (kind: string) => parts.find((box) => box.kind === kind)
  const [pitm, iloc, iref, iprp, iinf] = ['pitm', 'iloc', 'iref', 'iprp', 'iinf'].map(part)
  if (!pitm || !iloc || !iprp || !iinf) return undefined

  const main = wholeAt(view, pitm.from + 4, view.getUint8(pitm.from) ? 4 : 2)
  const kinds = kindsOf(view, iinf)
  const placeOf = places(view, iloc, part('idat')?.from ?? 0)
  const propertiesOf = properties(view, iprp)
  const own = propertiesOf(main)
  const isGrid = kinds.get(main) === 'grid'
  const tiles = isGrid && iref ? referred(view, iref, main) : [main]
  const config = propertiesOf(tiles[0] ?? 0).find(({ kind }) => kind === 'hvcC')
  const size = own.find(({ kind }) => kind === 'ispe')
  if (!config || !size || tiles.some((tile) => kinds.get(tile) !== 'hvc1')) return undefined
  // Mirrored ones, and those with transparent parts, which stand in a picture of their own.
  if (own.some(({ kind }) => kind === 'imir') || isTransparent(view, iprp)) return undefined

  const [grid] = isGrid ? placeOf(main) : []
  const [columns, rows] = grid ? [view.getUint8(grid.from + 3) + 1, view.getUint8(grid.from + 2) + 1] : [1, 1]
  const film = [...settingsIn(view, config), ...tiles.flatMap((tile) => unitsIn(view, placeOf(tile)))]
  const turned = own.find(({ kind }) => kind === 'irot')
  const colours = own
    .concat(propertiesOf(tiles[0] ?? 0))
    .find(({ kind, from }) => kind === 'colr' && /prof|rICC/.test(textAt(view, from, 4)))
  return {
    film: joinBytes(film),
    columns,
    rows,
    seen: seenOf(
      view,
      size,
      own.find(({ kind }) => kind === 'clap'),
    ),
    // Quarter turns to the left.
    orientation: [1, 8, 3, 6][turned ? view.getUint8(turned.from) & 3 : 0] ?? 1,
    profile: colours && bytesOf(view, colours.from + 4, colours.to),
  }
}

/** A whole number of so many bytes, none among them. */
function wholeAt(view: DataView, at: number, length: number): number {
  let value = 0
  for (let place = at; place < at + length; place++) value = 256 * value + view.getUint8(place)
  return value
}

function kindsOf(view: DataView, { from, to }: HeifBox): Map<number, string> {
  const entries = boxesIn(view, from + (view.getUint8(from) ? 8 : 6), to)
  return new Map(
    entries.map(({ from }) => {
      const length = view.getUint8(from) === 3 ? 4 : 2
      return [wholeAt(view, from + 4, length), textAt(view, from + 6 + length, 4)]
    }),
  )
}

interface Place {
  readonly from: number
  readonly to: number
}

/** Where each item's bytes stand: in the file, or in a box of small things. */
function places(view: DataView, { from }: HeifBox, small: number): (item: number) => Place[] {
  const version = view.getUint8(from)
  const [sizes, more] = [view.getUint8(from + 4), view.getUint8(from + 5)]
  const [offsetSize, lengthSize, baseSize, indexSize] = [sizes >> 4, sizes & 15, more >> 4, version ? more & 15 : 0]
  const wide = version === 2 ? 4 : 2
  let at = from + 6
  const next = (length: number) => {
    at += length
    return wholeAt(view, at - length, length)
  }
  const found = new Map<number, Place[]>()
  for (let left = next(wide); left > 0; left--) {
    const item = next(wide)
    const isSmall = version > 0 && (next(2) & 15) === 1
    next(2)
    const base = next(baseSize) + (isSmall ? small : 0)
    const parts = Array.from({ length: next(2) }, () => {
      next(indexSize)
      const start = base + next(offsetSize)
      return { from: start, to: start + next(lengthSize) }
    })
    found.set(item, parts)
  }
  return (item) => found.get(item) ?? []
}

/** The tiles of a picture, in rows. */
function referred(view: DataView, { from, to }: HeifBox, item: number): number[] {
  const wide = view.getUint8(from) ? 4 : 2
  const list = boxesIn(view, from + 4, to).find(
    ({ kind, from }) => kind === 'dimg' && wholeAt(view, from, wide) === item,
  )
  if (!list) return []
  const first = list.from + wide + 2
  return Array.from({ length: view.getUint16(list.from + wide) }, (_, tile) => wholeAt(view, first + tile * wide, wide))
}

/** What is said of each item. Many say the same, so that the list of sayings stands apart. */
function properties(view: DataView, { from, to }: HeifBox): (item: number) => HeifBox[] {
  const [list, links] = ['ipco', 'ipma'].map((kind) => boxesIn(view, from, to).find((box) => box.kind === kind))
  if (!list || !links) return () => []
  const all = boxesIn(view, list.from, list.to)
  const wide = view.getUint8(links.from) ? 4 : 2
  const large = (view.getUint8(links.from + 3) & 1) + 1
  const found = new Map<number, HeifBox[]>()
  let at = links.from + 8
  for (let left = view.getUint32(links.from + 4); left > 0; left--) {
    const item = wholeAt(view, at, wide)
    const count = view.getUint8(at + wide)
    at += wide + 1
    const mask = large === 2 ? 0x7fff : 0x7f
    const places = Array.from({ length: count }, (_, place) => (wholeAt(view, at + place * large, large) & mask) - 1)
    found.set(
      item,
      places.flatMap((place) => all[place] ?? []),
    )
    at += count * large
  }
  return (item) => found.get(item) ?? []
}

/** Encoders fill pictures up to whole blocks, and say which part in the middle is meant. */
function seenOf(view: DataView, size: HeifBox, part: HeifBox | undefined): HeicPhoto['seen'] {
  const [across, down] = [view.getUint32(size.from + 4), view.getUint32(size.from + 8)]
  if (!part) return { left: 0, top: 0, width: across, height: down }
  const [width = 0, height = 0, aside = 0, below = 0] = [0, 8, 16, 24].map(
    (at) => view.getInt32(part.from + at) / view.getInt32(part.from + at + 4),
  )
  return { left: Math.round((across - width) / 2 + aside), top: Math.round((down - height) / 2 + below), width, height }
}

function isTransparent(view: DataView, { from, to }: HeifBox): boolean {
  const list = boxesIn(view, from, to).filter(({ kind }) => kind === 'ipco')
  const others = list.flatMap(({ from, to }) => boxesIn(view, from, to)).filter(({ kind }) => kind === 'auxC')
  return others.some(({ from, to }) =>
    /:alpha|hevc:2015:auxid:1/.test(new TextDecoder().decode(bytesOf(view, from, to))),
  )
}

const start = Uint8Array.of(0, 0, 0, 1)

/** What decoders have to know before the first tile. */
function settingsIn(view: DataView, { from }: HeifBox): Uint8Array[] {
  const units: Uint8Array[] = []
  let at = from + 23
  for (let arrays = view.getUint8(from + 22); arrays > 0; arrays--) {
    const count = view.getUint16(at + 1)
    at += 3
    for (let unit = 0; unit < count; unit++) {
      const length = view.getUint16(at)
      units.push(start, bytesOf(view, at + 2, at + 2 + length))
      at += 2 + length
    }
  }
  return units
}

/** Files tell the length before each unit, films begin each with the same sign. */
function unitsIn(view: DataView, places: readonly Place[]): Uint8Array[] {
  const bytes = joinBytes(places.map(({ from, to }) => bytesOf(view, from, to)))
  const inside = new DataView(bytes.buffer)
  const units: Uint8Array[] = []
  for (let at = 0; at + 4 <= bytes.length; ) {
    const end = at + 4 + inside.getUint32(at)
    units.push(start, bytes.subarray(at + 4, end))
    at = end
  }
  return units
}
