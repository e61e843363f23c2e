import { standardNames } from './glyph_list'

/** What an embedded font tells of its glyphs, by their numbers. */
export interface FontFile {
  /** Those that draw something. */
  readonly drawn: readonly number[]
  /** The characters that they stand for. */
  readonly characters: ReadonlyMap<number, string>
  /** The numbers by which a document calls them, where these are others. */
  readonly ids?: readonly number[]
  /** The names of the glyphs that the font's own codes stand for. */
  readonly names: ReadonlyMap<number, string>
}

/** Fails for a font that is damaged. */
export function readFontFile(file: Buffer): FontFile {
  const kind = file.toString('latin1', 0, 4)
  if (kind.startsWith('%!') || file[0] === 0x80) return readType1(file)
  if (file[0] === 1 && file[1] === 0 && file.readUInt8(2) >= 4) return readCompact(file)
  return readTables(file)
}

/** Only the head of such a font can be read as it stands, and it has the names. */
function readType1(file: Buffer): FontFile {
  const head = file.toString('latin1', 0, file.indexOf('eexec'))
  const names = new Map<number, string>()
  for (const [, code, name = ''] of head.matchAll(/dup\s+(\d+)\s*\/(\S+)\s+put/g)) names.set(Number(code), name)
  return { drawn: [], characters: new Map(), names }
}

/** TrueType and OpenType: a list of tables. */
function readTables(file: Buffer): FontFile {
  const tables = new Map<string, Buffer>()
  for (let at = 12, left = file.readUInt16BE(4); left > 0; left--, at += 16) {
    const from = file.readUInt32BE(at + 8)
    tables.set(file.toString('latin1', at, at + 4), file.subarray(from, from + file.readUInt32BE(at + 12)))
  }
  const characters = readCharacterTable(tables.get('cmap'))
  const compact = tables.get('CFF ')
  if (compact) return { ...readCompact(compact), characters }
  const [head, places] = [tables.get('head'), tables.get('loca')]
  if (!head || !places) throw new RangeError('no glyphs')
  const isLong = head.readUInt16BE(50) === 1
  const placeOf = (glyph: number) => (isLong ? places.readUInt32BE(4 * glyph) : places.readUInt16BE(2 * glyph))
  const count = places.length / (isLong ? 4 : 2) - 1
  const drawn = numbers(count).filter((glyph) => placeOf(glyph + 1) > placeOf(glyph))
  return { drawn, characters, names: new Map() }
}

function numbers(count: number): number[] {
  return Array.from({ length: Math.max(0, Math.floor(count)) }, (_, number) => number)
}

/** The parts of this table that are made for Unicode. Where characters share a glyph, the first is the usual one. */
function readCharacterTable(table: Buffer | undefined): Map<number, string> {
  const characters = new Map<number, string>()
  const add = (point: number, glyph: number) => {
    if (glyph > 0 && !characters.has(glyph)) characters.set(glyph, String.fromCodePoint(point))
  }
  for (let part = 0; table && part < table.readUInt16BE(2); part++) {
    const platform = table.readUInt16BE(4 + 8 * part)
    const at = table.readUInt32BE(8 + 8 * part)
    const format = table.readUInt16BE(at)
    if (platform === 1) continue
    if (format === 12) {
      for (let row = at + 16, left = table.readUInt32BE(at + 12); left > 0; left--, row += 12) {
        const [first, last, glyph] = [0, 4, 8].map((offset) => table.readUInt32BE(row + offset)) as [
          number,
          number,
          number,
        ]
        for (let point = first; point <= Math.min(last, 0x10ffff); point++) add(point, glyph + point - first)
      }
    } else if (format === 4) {
      const length = table.readUInt16BE(at + 6)
      for (let row = at + 14; row < at + 14 + length; row += 2) {
        const [last, first, step, offset] = [0, length + 2, 2 * length + 2, 3 * length + 2].map((column) =>
          table.readUInt16BE(row + column),
        ) as [number, number, number, number]
        for (let point = first; point <= Math.min(last, 0xfffe); point++) {
          const place = row + 3 * length + 2 + offset + 2 * (point - first)
          const glyph = offset === 0 ? point : table.readUInt16BE(place)
          if (glyph > 0) add(point, (glyph + step) & 0xffff)
        }
      }
    }
  }
  return characters
}

const standard = standardNames.trim().split(/\s+/)

/** Compact Font Format, which names its glyphs or numbers them. */
function readCompact(file: Buffer): FontFile {
  const fontNames = readIndex(file, file.readUInt8(2))
  const settings = readIndex(file, fontNames.end)
  const texts = readIndex(file, settings.end)
  const { 15: charset = 0, 16: encoding = 0, 17: glyphs = 0, 1230: isNumbered } = readSettings(settings.items[0])
  const { items } = readIndex(file, glyphs)
  // One that draws nothing has a width and an end.
  const drawn = numbers(items.length).filter((glyph) => (items[glyph]?.length ?? 0) > 4)
  const ids = charset > 2 ? readCharset(file, charset, items.length) : numbers(items.length)
  if (isNumbered !== undefined) return { drawn, ids, characters: new Map(), names: new Map() }

  const nameOf = (glyph: number) => {
    const id = ids[glyph] ?? 0
    return standard[id] ?? texts.items[id - standard.length]?.toString('latin1') ?? ''
  }
  const codes = encoding > 1 ? readEncoding(file, encoding) : []
  return { drawn, characters: new Map(), names: new Map(codes.map((code, at) => [code, nameOf(at + 1)])) }
}

function readIndex(file: Buffer, at: number): { items: Buffer[]; end: number } {
  const count = file.readUInt16BE(at)
  if (count === 0) return { items: [], end: at + 2 }
  const size = file.readUInt8(at + 2)
  const data = at + 2 + (count + 1) * size
  const placeOf = (item: number) => data + file.readUIntBE(at + 3 + item * size, size)
  return { items: numbers(count).map((item) => file.subarray(placeOf(item), placeOf(item + 1))), end: placeOf(count) }
}

/** The first number of each setting; the second byte of a setting's key counts from 1200. */
function readSettings(bytes: Buffer = Buffer.alloc(0)): Partial<Record<number, number>> {
  const settings: Partial<Record<number, number>> = {}
  let given: number[] = []
  for (let at = 0; at < bytes.length; ) {
    const byte = bytes.readUInt8(at)
    if (byte <= 21) {
      settings[byte === 12 ? 1200 + bytes.readUInt8(at + 1) : byte] = given[0] ?? 0
      given = []
      at += byte === 12 ? 2 : 1
    } else {
      const [number, length] = readNumber(bytes, at)
      given.push(number)
      at += length
    }
  }
  return settings
}

function readNumber(bytes: Buffer, at: number): readonly [number: number, length: number] {
  const byte = bytes.readUInt8(at)
  if (byte === 28) return [bytes.readInt16BE(at + 1), 3]
  if (byte === 29) return [bytes.readInt32BE(at + 1), 5]
  // A fraction, in halves of bytes until one of them is 15. None is needed.
  if (byte === 30) return [0, 1 + Math.ceil((bytes.toString('hex', at + 1).indexOf('f') + 1) / 2)]
  if (byte < 247) return [byte - 139, 1]
  const next = bytes.readUInt8(at + 1)
  return byte < 251 ? [(byte - 247) * 256 + next + 108, 2] : [-(byte - 251) * 256 - next - 108, 2]
}

function readCharset(file: Buffer, start: number, count: number): number[] {
  const ids = [0]
  const format = file.readUInt8(start)
  for (let at = start + 1; ids.length < count; at += format === 0 ? 2 : 2 + format) {
    const first = file.readUInt16BE(at)
    const more = format === 0 ? 0 : file.readUIntBE(at + 2, format)
    for (let id = first; id <= first + more; id++) ids.push(id)
  }
  return ids
}

/** The codes of the glyphs from the first on. */
function readEncoding(file: Buffer, start: number): number[] {
  const isList = (file.readUInt8(start) & 0x7f) === 0
  const count = file.readUInt8(start + 1)
  if (isList) return [...file.subarray(start + 2, start + 2 + count)]
  return numbers(count).flatMap((row) => {
    const first = file.readUInt8(start + 2 + 2 * row)
    return numbers(file.readUInt8(start + 3 + 2 * row) + 1).map((more) => first + more)
  })
}
