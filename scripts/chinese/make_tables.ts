/**
 * Writes the tables that the conversion between simplified and traditional characters uses: `npm run chinese`.
 * The dictionaries are those of OpenCC, corrected where people write otherwise or whole sentences need it.
 */
import { copyFileSync, writeFileSync } from 'node:fs'
import { convert } from '@/domain/services/text/chinese_conversion_tools'
import {
  authors,
  counted,
  knownPhrases,
  simplifiedCorrections,
  traditionalCorrections,
  variants,
  verbsBeforeTitles,
} from './corrections'
import { convertEachAlone, type Dictionary, writeTable } from './table'
import { respectWordBorders, weakenRarePhrases } from './word_borders'

const longestPhrase = 6

async function read(name: string): Promise<[string, string][]> {
  const { default: rows }: { default: string } = await import(`opencc-js/dict/${name}`)
  return rows.split('|').map((row) => row.split(' ') as [string, string])
}

function inTaiwan([from, to]: [string, string]): [string, string] {
  return [from, [...to].map((character) => variants.get(character) ?? character).join('')]
}

/** Adds the phrases that the table doesn't convert right without them, the short ones first: they help many others. */
function addNeeded(dictionary: Dictionary, phrases: ReadonlyMap<string, string>): void {
  for (let length = 2; length <= longestPhrase; length++) {
    const table = writeTable(dictionary)
    for (const [phrase, conversion] of phrases) {
      if ([...phrase].length !== length || convert(phrase, table) === conversion) continue
      dictionary.phrases.set(phrase, conversion)
    }
  }
}

const toTraditional: Dictionary = {
  characters: new Map([
    ...variants,
    ...(await read('STCharacters')).map(inTaiwan),
    ...simplifiedCorrections.characters,
  ]),
  phrases: new Map(),
  weak: new Set(),
}
const simplifiedPhrases = new Map([...(await read('STPhrases')).map(inTaiwan), ...simplifiedCorrections.phrases])
for (const thing of counted) simplifiedPhrases.set(`只${thing}`, `隻${convertEachAlone(thing, toTraditional)}`)
weakenRarePhrases({ ...toTraditional, phrases: simplifiedPhrases }, knownPhrases)
addNeeded(toTraditional, simplifiedPhrases)
respectWordBorders(toTraditional)
addNeeded(toTraditional, simplifiedPhrases)

const toSimplified: Dictionary = {
  characters: new Map([...(await read('TSCharacters')), ...traditionalCorrections.characters]),
  phrases: new Map(),
  weak: new Set(),
}
const traditionalPhrases = new Map([...(await read('TSPhrases')), ...traditionalCorrections.phrases])
for (const author of authors) traditionalPhrases.set(`${author}著`, `${convertEachAlone(author, toSimplified)}著`)
for (const verb of verbsBeforeTitles) {
  traditionalPhrases.set(`${verb}著《`, `${convertEachAlone(verb, toSimplified)}着《`)
}
addNeeded(toSimplified, traditionalPhrases)

copyFileSync('node_modules/opencc-js/LICENSES/Apache-2.0.txt', 'src/data/reference/chinese_tables.LICENSE.txt')
writeFileSync(
  'src/data/reference/chinese_tables.ts',
  `// Made by \`npm run chinese\` from the dictionaries of OpenCC, with changes. Their licence stands beside this file.
import type { ChineseScriptDirection, ChineseTable } from '@/domain/services/text/chinese_conversion_tools'

export const chineseTables: Readonly<Record<ChineseScriptDirection, ChineseTable>> = {
  simplifiedToTraditional: \`${writeTable(toTraditional)}\`,
  traditionalToSimplified: \`${writeTable(toSimplified)}\`,
}
`,
)
