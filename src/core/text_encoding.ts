import { markedEncoding } from './bytes'
import { FormatError } from './errors'
import { charactersIn, everydayCharacters } from './everyday_characters'
import { frequentCharacters } from './frequent_characters'

/** How unlikely something is: the negative logarithm of its probability. */
type Surprise = number

interface Code {
  /** Nearly everybody here has GBK: the others must fit clearly better. */
  readonly surprise: Surprise
  /** The Chinese characters that are usual in its texts. */
  readonly usual?: ReadonlySet<string>
  /** The letters of its languages. */
  readonly letters?: readonly [RegExp, Surprise]
}

const kana = [/[\u3041-\u30ff]/, 5] as const
/** Letters with accents, which a Mac writes apart, and signs; Greek, Cyrillic, Hebrew and Arabic. */
const alphabets = /[\u0300-\u0308]|[\u00a0-\u00ff\u0391-\u03c9\u0410-\u044f\u05d0-\u05ea\u0621-\u064a]/
const usualInJapan = new Set(charactersIn('euc-jp', 0xb0, 0xcf))

const codes = {
  'utf-8': { surprise: 0, letters: [alphabets, 6] },
  gb18030: { surprise: 0, usual: new Set(everydayCharacters) },
  big5: { surprise: 3.5, usual: new Set(charactersIn('big5', 0xa4, 0xc6, 0x40)) },
  shift_jis: { surprise: 4, usual: usualInJapan, letters: kana },
  'euc-jp': { surprise: 10, usual: usualInJapan, letters: kana },
  'euc-kr': { surprise: 9, usual: new Set(), letters: [/[\uac00-\ud7a3]/, 9] },
  'utf-16le': { surprise: 6 },
  'utf-16be': { surprise: 7 },
  'windows-1252': { surprise: 5 },
} satisfies Readonly<Record<string, Code>>

export type TextEncoding = keyof typeof codes

/** The Korean syllables that texts are mostly made of. */
const frequentSyllables =
  '이다는을의에가지고하사리기도로시어대한인은를자서해아정나부수보구스라주장전일상그원여성제들게조비소유국안만과오적경마관면진신트우동세계공연무선방식용'

const frequent: ReadonlyMap<string, Surprise> = new Map([
  ...Array.from(frequentCharacters, (character, rank) => [character, 1 + 1.15 * Math.log(rank + 12)] as const),
  ...Array.from(frequentSyllables, (syllable) => [syllable, 5] as const),
  ...Array.from('，。、', (sign) => [sign, 5] as const),
  ...Array.from('（）《》【】“”‘’：；？！—…　·「」', (sign) => [sign, 7] as const),
])

/** All others, up to the named one. */
const others: readonly (readonly [last: string, Surprise])[] = [
  ['\x08', 12],
  ['\r', 4],
  ['\x1f', 12],
  ['~', 3.5],
  ['\x9f', 30],
  ['\xbf', 10],
  ['\xdf', 9],
  ['\xff', 6],
  ['\u2fff', 12],
  ['\u303f', 9],
  ['\u30ff', 11],
  ['\u4dff', 16],
  ['\u9fff', 13.5],
  ['\uabff', 16],
  ['\ud7ff', 14],
  ['\uff00', 18],
  ['\uff9f', 8],
  ['\uffff', 16],
]

function surpriseOf(character: string, { usual, letters }: Code): Surprise {
  const known = frequent.get(character)
  if (letters?.[0].test(character)) return known ?? letters[1]
  if (character < '\u4e00' || character > '\u9fff') {
    return known ?? others.find(([last]) => character <= last)?.[1] ?? 16
  }
  if (!usual || usual.has(character)) return known ?? 11
  return known === undefined ? 13.5 : known + 4
}

/** "Gr鑓e" was Grèce. */
const aloneBesideLetter = /(?<=[a-z])[\u2e80-\uffff](?![\u2e80-\uffff])|(?<![\u2e80-\uffff])[\u2e80-\uffff](?=[a-z])/gi

/** More of a text says nothing new. */
const enough = 8192
/** For each byte. In its own code a text has 3 to 4. */
const highest: Surprise = 6

/**
 * The codes that bytes can be a text in, the likeliest first, also for a text of two characters. Only a part is read, and
 * its end may be cut.
 */
export function likelyEncodings(bytes: Uint8Array): TextEncoding[] {
  // Before it, all codes are the same. A pair of bytes isn't cut.
  const start = Math.max(0, bytes.findIndex((byte) => byte >= 0x80) - 8) & ~1
  const sample = bytes.subarray(start, start + enough)
  const found: [TextEncoding, Surprise][] = []
  for (const [encoding, code] of Object.entries(codes) as [TextEncoding, Code][]) {
    const text = textIn(encoding, sample, { stream: true })
    if (text === undefined) continue
    let sum = 5 * (text.match(aloneBesideLetter)?.length ?? 0)
    for (const character of text) sum += surpriseOf(character, code)
    if (encoding === 'gb18030' || sum <= highest * sample.length) found.push([encoding, sum + code.surprise])
  }
  return found.sort(([, one], [, other]) => one - other).map(([encoding]) => encoding)
}

function textIn(encoding: string, bytes: Uint8Array, options?: TextDecodeOptions): string | undefined {
  try {
    return new TextDecoder(encoding, { fatal: true }).decode(bytes, options)
  } catch {
    return undefined
  }
}

/** A text file as people have it, in whatever code. Its mark is no part of the text. */
export function decodeTextFile(bytes: Uint8Array): string {
  const certain = textIn(markedEncoding(bytes) ?? 'utf-8', bytes)
  // Every second byte of an English text in UTF-16 is 0.
  if (certain !== undefined && !certain.includes('\0')) return certain
  for (const encoding of likelyEncodings(bytes)) {
    const text = textIn(encoding, bytes)
    if (text !== undefined) return text
  }
  throw new FormatError('这不是文本文件，或编码无法识别，请另存为 UTF-8 后重试')
}
