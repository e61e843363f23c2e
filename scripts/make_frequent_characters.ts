/**
 * Writes the list of frequent Chinese characters: `npm run characters`. The counts are those of jieba's words, the
 * traditional forms those of OpenCC.
 */
import { writeFileSync } from 'node:fs'
import { dict as wordList } from '@node-rs/jieba/dict.js'
import { chineseTables } from '@/data/reference/chinese_tables'
import { convert } from '@/domain/services/text/chinese_conversion_tools'

const length = 1600

const counts = new Map<string, number>()
for (const line of new TextDecoder().decode(wordList).split('\n')) {
  const [word = '', count] = line.split(' ')
  for (const character of word) {
    if (/[\u4e00-\u9fff]/.test(character)) counts.set(character, (counts.get(character) ?? 0) + Number(count))
  }
}
const characters = [...counts].sort(([, count], [, other]) => other - count).slice(0, length)
const forms = characters.flatMap(([character]) => [
  character,
  convert(character, chineseTables.simplifiedToTraditional),
])
writeFileSync(
  'src/core/frequent_characters.ts',
  `// Made by \`npm run characters\`.
/** The Chinese characters that texts are mostly made of, the most frequent first, with their traditional forms. */
export const frequentCharacters =
  '${[...new Set(forms)].join('')}'
`,
)
