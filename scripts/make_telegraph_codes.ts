/** Writes the table of the telegraph codes from the Unihan database of Debian's package `unicode-data`: `npm run telegraph`. */
import { execFileSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'

/**
 * The unpacked text is far larger than Node's default buffer for a child's output, beyond which
 * the call would fail.
 */
const mappings = execFileSync('bzcat', ['/usr/share/unicode/Unihan_OtherMappings.txt.bz2'], {
  encoding: 'utf8',
  maxBuffer: 2 ** 28,
})
/**
 * The code is the index, so "0022" puts its character at 22 and unused codes leave holes.
 * Array.from below visits these as undefined and writes blanks; map would skip them, and the
 * blanks keep later characters in their places.
 */
const characters: string[] = []
for (const [, codePoint = '', code = ''] of mappings.matchAll(/^U\+(\w+)\tkMainlandTelegraph\t(\d{4})$/gm)) {
  characters[Number(code)] = String.fromCodePoint(Number.parseInt(codePoint, 16))
}

const copyright = readFileSync('/usr/share/doc/unicode-data/copyright', 'utf8')
writeFileSync('src/data/reference/telegraph_characters.LICENSE.txt', copyright.slice(copyright.indexOf('EXHIBIT 1')))
writeFileSync(
  'src/data/reference/telegraph_characters.ts',
  `// Made by \`npm run telegraph\` from Unicode's Unihan database. Its licence stands beside this file.

/** Each character stands at the place of its code; where a number means none, there is a blank. */
export const telegraphCharacters =
  '${Array.from(characters, (character) => character ?? ' ').join('')}'
`,
)
