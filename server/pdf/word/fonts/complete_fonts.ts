import { PDFArray, PDFDict, type PDFDocument, PDFName, PDFNumber, type PDFObject, PDFRawStream } from '@cantoo/pdf-lib'
import { entry } from '../../entry'
import { unpacked } from '../../libraries/unpacked'
import { type Characters, readCharacters, writeCharacters } from './character_map'
import { type FontFile, readFontFile } from './font_file'
import { charactersOfName } from './glyph_names'
import { charactersOfTex, isCyrillic } from './tex_fonts'
import { nameWeights } from './weights'

/** Stands for a glyph of which nothing says what it shows. */
export const unknownCharacter = '\ufffd'

/** Stands for a glyph that is a drawing, such as a note of music or an icon. */
export const drawing = '\ufffc'

/**
 * Fonts say which characters their glyphs stand for in a table, by the names of the glyphs, or only in the embedded font
 * itself. A reader that finds neither takes the codes for characters, and gets others than the page shows. Here each font
 * gets a table with all that is known.
 */
export function completeFonts({ context }: PDFDocument): void {
  const fonts = context
    .enumerateIndirectObjects()
    .flatMap(([, object]) =>
      object instanceof PDFDict && entry(object, 'Type') === PDFName.of('Font') ? [object] : [],
    )
  nameWeights(fonts)
  const isRussian = fonts.some((font) => isDrawn(font) && isCyrillic(differencesOf(entry(font, 'Encoding'))))
  for (const font of fonts) {
    const kind = nameOf(entry(font, 'Subtype'))
    try {
      if (kind === 'Type0') completeComposite(font)
      else if (/^(Type1|MMType1|TrueType|Type3)$/.test(kind)) completeSimple(font, isRussian)
    } catch {
      // What a damaged font doesn't tell stays unknown.
    }
  }
}

/** Its glyphs are drawings in the document, as TeX makes them. */
function isDrawn(font: PDFDict): boolean {
  return entry(font, 'Subtype') === PDFName.of('Type3')
}

/** Only its width is told. */
function isBlank(font: PDFDict, name: string): boolean {
  const drawings = entry(font, 'CharProcs')
  const glyph = drawings instanceof PDFDict ? entry(drawings, name) : undefined
  return glyph instanceof PDFRawStream && /^[-\d.\s]*d[01]\s*$/.test(unpacked(glyph).toString('latin1'))
}

function completeSimple(font: PDFDict, isRussian: boolean): void {
  const known = knownCharacters(font)
  const encoding = entry(font, 'Encoding')
  const isOwn = encoding === undefined || (encoding instanceof PDFDict && !entry(encoding, 'BaseEncoding'))
  const names = new Map(isOwn ? fileOf(font)?.names : [])
  for (const [code, name] of differencesOf(encoding)) names.set(code, name)
  const ofTex = isDrawn(font) ? charactersOfTex(names, isRussian) : new Map<number, string>()
  // Ghostscript takes "CR", its own name for a "c", for the end of a line.
  for (const code of ofTex.keys()) if (known.get(code) === '\r') known.delete(code)
  const missing = [...names].filter(([code, name]) => !known.has(code) && name !== '.notdef')
  if (missing.length === 0) return
  const fontName = nameOf(entry(font, 'BaseFont'))
  const isDingbat = /dingbats|D050000L/i.test(fontName)
  // TeX has fonts for slanted lines and for circles.
  const isPlan = /\bL(INE|CIRCLE)/.test(fontName)
  const read = missing.map(([code, name]) => [code, name, charactersOfName(name, isDingbat)] as const)
  const unread = read.filter(([, , text]) => text === undefined).map(([, name]) => name)
  const characterOfCode = codedName(unread)
  for (const [code, name, text] of read) {
    const found = ofTex.get(code) ?? text ?? characterOfCode(name) ?? (isBlank(font, name) ? ' ' : undefined)
    known.set(code, found ?? (isNumbered(name) && !isPlan ? unknownCharacter : drawing))
  }
  setCharacters(font, known, 1)
}

/** Such names say nothing; others that aren't known name what is drawn, such as "clefs.G". */
function isNumbered(name: string): boolean {
  return /^[a-z]{0,5}[\d_]*[\da-f]*$/i.test(name)
}

function differencesOf(encoding: PDFObject | undefined): Map<number, string> {
  const names = new Map<number, string>()
  const list = encoding instanceof PDFDict ? entry(encoding, 'Differences') : undefined
  if (!(list instanceof PDFArray)) return names
  let code = 0
  for (let at = 0; at < list.size(); at++) {
    const item = list.lookup(at)
    if (item instanceof PDFNumber) code = item.asNumber()
    else names.set(code++, nameOf(item))
  }
  return names
}

/** Some programs name glyphs by the codes of their characters, such as "G41" and "c65"; others only number them. */
function codedName(names: readonly string[]): (name: string) => string | undefined {
  const [, digits, base] = names.every((name) => /^G[2-9A-F][\dA-F]$/.test(name))
    ? [0, 1, 16]
    : names.every((name) => /^c(3[2-9]|[4-9]\d|1\d\d|2[0-5]\d)$/i.test(name))
      ? [0, 1, 10]
      : []
  return (name) => (base ? String.fromCharCode(Number.parseInt(name.slice(digits), base)) : undefined)
}

/** Fonts with thousands of glyphs, whose codes are the numbers of these. */
function completeComposite(font: PDFDict): void {
  const encoding = nameOf(entry(font, 'Encoding'))
  const parts = entry(font, 'DescendantFonts')
  const part = parts instanceof PDFArray ? parts.lookup(0) : undefined
  if (!/^Identity-[HV]$/.test(encoding) || !(part instanceof PDFDict)) return
  const known = knownCharacters(font)
  const system = entry(part, 'CIDSystemInfo')
  // Readers know these collections of characters.
  const isKnown = system instanceof PDFDict && /GB1|CNS1|Japan1|Korea1|KR/.test(String(entry(system, 'Ordering')))
  if (known.size === 0 && isKnown) return
  // And tables that refer to one, or that are written in other ways.
  const table = tableOf(font)
  if (table !== undefined && (/usecmap/.test(table) || !/beginbf/.test(table))) return
  const file = fileOf(part)
  // It may also say that the codes are characters.
  if (entry(font, 'ToUnicode') instanceof PDFName && !file?.characters.size) return
  if (!file) {
    if (known.size === 0) setCharacters(font, usualOrder(), 2)
    return
  }
  const codeOf = codesOfGlyphs(part, file)
  let isComplete = true
  for (const glyph of file.drawn) {
    const code = codeOf(glyph)
    if (code === undefined || known.has(code)) continue
    known.set(code, file.characters.get(glyph) ?? unknownCharacter)
    isComplete = false
  }
  if (!isComplete) setCharacters(font, known, 2)
}

/** Fonts that aren't embedded are those of Windows, which begin with the same glyphs. What follows can't be known. */
function usualOrder(): Characters {
  const old = new TextDecoder('macintosh')
  const first = Array.from({ length: 169 }, (_, at) => old.decode(Uint8Array.of(at + (at < 95 ? 0x20 : 0x21))))
  return new Map(Array.from({ length: 0x10000 }, (_, glyph) => [glyph, first[glyph - 3] ?? unknownCharacter]))
}

function codesOfGlyphs(part: PDFDict, { ids }: FontFile): (glyph: number) => number | undefined {
  const map = entry(part, 'CIDToGIDMap')
  if (!(map instanceof PDFRawStream)) return (glyph) => (ids ? ids[glyph] : glyph)
  const codes = new Map<number, number>()
  const bytes = unpacked(map)
  for (let code = 0; 2 * code + 1 < bytes.length; code++) codes.set(bytes.readUInt16BE(2 * code), code)
  return (glyph) => codes.get(glyph)
}

/** Without the codes of which the table says nothing, or only repeats them. */
function knownCharacters(font: PDFDict): Characters {
  const known = readCharacters(tableOf(font) ?? '')
  return new Map([...known].filter(([, text]) => [...text].some((sign) => sign > '\b' && sign !== unknownCharacter)))
}

function tableOf(font: PDFDict): string | undefined {
  const table = entry(font, 'ToUnicode')
  return table instanceof PDFRawStream ? unpacked(table).toString('latin1') : undefined
}

function setCharacters(font: PDFDict, characters: Characters, bytes: 1 | 2): void {
  const { context } = font
  font.set(PDFName.of('ToUnicode'), context.register(context.flateStream(writeCharacters(characters, bytes))))
}

function fileOf(font: PDFDict): FontFile | undefined {
  const descriptor = entry(font, 'FontDescriptor')
  if (!(descriptor instanceof PDFDict)) return undefined
  const files = ['FontFile', 'FontFile2', 'FontFile3'].map((name) => entry(descriptor, name))
  const file = files.find((file) => file instanceof PDFRawStream)
  return file && readFontFile(unpacked(file))
}

function nameOf(object: PDFObject | undefined): string {
  return object instanceof PDFName ? object.decodeText() : ''
}
