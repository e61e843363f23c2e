/** Writes how characters are read, for the search, from the dictionary of pinyin-pro: `npm run pinyin`. */
import { copyFileSync, writeFileSync } from 'node:fs'
import { pinyin } from 'pinyin-pro'
import { everydayCharacters } from '@/core/everyday_characters'
import { everydayWords } from '@/data/catalog/everyday_words'
import { toolKeywords } from '@/data/catalog/tool_keywords'
import { toolTable } from '@/data/catalog/tool_table'

const options = { toneType: 'none', type: 'array', v: true } as const
const asTyped = (syllable: string) => syllable.replace(/^([ln])ve$/, '$1ue')
const readingsOf = (character: string) => pinyin(character, { ...options, multiple: true }).map(asTyped)

/** The syllable of each everyday character: their list is in the order of pinyin, which tells which reading it means. */
function syllablesInOrder(): string[] {
  const syllables = [...new Set([...everydayCharacters].flatMap(readingsOf))].sort()
  // The fewest characters that don't fit, and the syllable before, for each syllable that a character may have.
  const steps: number[][] = []
  let misfits = syllables.map(() => 0)
  for (const character of everydayCharacters) {
    const readings = new Set(readingsOf(character))
    let best = 0
    const step = syllables.map((_, at) => {
      if ((misfits[at] ?? 0) < (misfits[best] ?? 0)) best = at
      return best
    })
    steps.push(step)
    misfits = syllables.map((syllable, at) => (misfits[step[at] ?? 0] ?? 0) + (readings.has(syllable) ? 0 : 1))
  }
  const found: string[] = []
  let at = misfits.indexOf(Math.min(...misfits))
  for (const step of steps.reverse()) {
    found.unshift(syllables[at] ?? '')
    at = step[at] ?? 0
  }
  return found
}

const listed = syllablesInOrder()
const counts = new Map<string, number>()
for (const syllable of listed) counts.set(syllable, (counts.get(syllable) ?? 0) + 1)

/** How often the tools' own words read a character in each way: 行 is "hang" in 行排序 and 银行. */
const readings = new Map<string, string[]>()
const words = [toolTable.map(([, title]) => title), Object.values(toolKeywords), Object.entries(everydayWords)]
for (const word of words.flat(2).flatMap((words) => words.split(' '))) {
  const syllables = pinyin(word, options).map(asTyped)
  for (const [place, character] of [...word].entries()) {
    if (!/\p{Script=Han}/u.test(character)) continue
    readings.set(character, [...(readings.get(character) ?? []), syllables[place] ?? ''])
  }
}
const otherwise = new Map<string, string>()
for (const [character, known] of [...readings].sort()) {
  const timesOf = (syllable: string) => known.filter((other) => other === syllable).length
  const [syllable = ''] = known.toSorted((one, other) => timesOf(other) - timesOf(one))
  if (listed[everydayCharacters.indexOf(character)] === syllable) continue
  otherwise.set(syllable, (otherwise.get(syllable) ?? '') + character)
}

const written = (rows: Iterable<readonly [string, string | number]>) =>
  Array.from(rows, ([syllable, what]) => syllable + what).join(' ')
copyFileSync('node_modules/pinyin-pro/LICENSE', 'src/data/catalog/pinyin_table.LICENSE.txt')
writeFileSync(
  'src/data/catalog/pinyin_table.ts',
  `// Made by \`npm run pinyin\` from the dictionary of pinyin-pro. Its licence stands beside this file.

/** How many of the everyday characters each syllable has, in their order. */
export const syllableCounts =
  '${written(counts)}'

/** What tools call by a character that is read otherwise there, or is no everyday one. */
export const readOtherwise =
  '${written([...otherwise].sort())}'
`,
)
