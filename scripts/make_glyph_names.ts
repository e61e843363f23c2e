/** Writes the names that fonts give to their glyphs, as the installed PDF reader has them: `npm run glyph-names`. */
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs'

const reader = readFileSync('node_modules/pdfjs-dist/legacy/build/pdf.worker.mjs', 'utf8')

/**
 * The text from the first start up to the next end, without that end. A missing start throws, so a
 * renamed list stops the run.
 */
function between(start: string, end: string): string {
  const from = reader.indexOf(start)
  if (from < 0) throw new Error(`the reader has no ${start}`)
  return reader.slice(from, reader.indexOf(end, from))
}

/**
 * Reads assignments in both spellings, t.A and t["A"]. The value 0x0041 becomes "A:41", since
 * parsing drops the leading zeros.
 */
function glyphsIn(table: string): string[] {
  return [...between(`const ${table} =`, '\n});').matchAll(/\bt(?:\.(\w+)|\["([^"]+)"\]) = 0x([0-9a-f]+);/gi)].map(
    ([, name, quoted, code = '']) => `${name ?? quoted}:${Number.parseInt(code, 16).toString(16)}`,
  )
}

const glyphs = glyphsIn('getGlyphsUnicode')
const dingbats = glyphsIn('getDingbatsGlyphsUnicode')
const standard = [...between('const CFFStandardStrings =', ']').matchAll(/"([^"]*)"/g)].map(([, name = '']) => name)
// Checked before anything is written, because a changed layout could match too little without an
// error. The standard names must be complete: their position is their number, and a lost one would
// shift those after it.
if (glyphs.length < 4000 || dingbats.length < 200 || standard.length !== 391)
  throw new Error('the reader keeps its lists in another way')

/**
 * Breaks lines after at most 115 characters, and only at spaces, so splitting at white space gives
 * the words back.
 */
function wrapped(words: readonly string[]): string {
  return words.join(' ').replace(/(.{1,115}) /g, '$1\n')
}

writeFileSync(
  'server/pdf/word/fonts/glyph_list.ts',
  `// Made by \`npm run glyph-names\` from the Adobe Glyph List (Apache License 2.0) in the PDF reader.

/** The characters of glyphs, in hexadecimal digits. */
export const glyphList = \`
${wrapped(glyphs)}
\`

/** Those of Dingbats fonts. */
export const dingbatList = \`
${wrapped(dingbats)}
\`

/** The names that fonts in Compact Font Format don't spell out, in the order of their numbers. */
export const standardNames = \`
${wrapped(standard)}
\`
`,
)
copyFileSync('node_modules/pdfjs-dist/LICENSE', 'server/pdf/word/fonts/glyph_list.LICENSE.txt')
