/**
 * Writes the tables that the conversion between simplified and traditional characters uses: `npm run chinese`.
 * The dictionaries are those of OpenCC, mended where whole sentences need it.
 */
import { copyFileSync, writeFileSync } from 'node:fs'
import { type Mending, simplifiedMending, traditionalMending } from './mending'

type Conversions = Map<string, string>

const longestPhrase = 6

const titles = ['先生', '女士', '小姐', '太太', '老师', '医生', '教授', '经理', '局长', '同学']

const listed = (text = '') => text.split(/\s+/).filter(Boolean)

/** Of several traditional forms, the second is what people write in Taiwan. */
const variants: Conversions = new Map(
  listed(`
    僞偽 喫吃 嬀媯 幺么 樑梁 污汙 潙溈 爲為 痹痺 皁皂 睾睪 糉粽 纔才 脣唇 蔿蒍 裏裡 踊踴 鍼針 麪麵 啓啟 嫺嫻 峯峰 棱稜 檐簷
    泄洩 潨潀 牀床 癡痴 着著 竈灶 繮韁 羣群 蔘參 衆眾 覈核 鉢缽 鮎鯰 齶顎 祕秘 孃娘
  `).map(([from = '', to = '']) => [from, to]),
)

async function dictionary(name: string): Promise<Conversions> {
  const { default: rows }: { default: string } = await import(`opencc-js/dict/${name}`)
  return new Map(rows.split('|').map((row) => row.split(' ') as [string, string]))
}

function inTaiwan(conversions: Conversions): Conversions {
  const written = (text: string) => [...text].map((character) => variants.get(character) ?? character).join('')
  return new Map([...conversions].map(([from, to]) => [from, written(to)]))
}

function tableOf(characters: Conversions, phrases: Conversions, mending: Mending): string {
  for (const [from, to] of Object.entries(mending.characters ?? {})) characters.set(from, to)
  const eachAlone = (text: string) => [...text].map((character) => characters.get(character) ?? character).join('')
  const asWord = (text: string) => phrases.get(text) ?? eachAlone(text)

  for (const phrase of listed(mending.misleading)) phrases.delete(phrase)
  const needed = neededPhrases(phrases, eachAlone)
  for (const word of listed(mending.words)) needed.set(word, asWord(word))
  for (const words of listed(mending.borders)) needed.set(words.replace('|', ''), words.split('|').map(asWord).join(''))
  for (const pair of listed(mending.phrases)) needed.set(...(pair.split(':') as [string, string]))
  for (const name of mending.names ?? '') for (const title of titles) needed.set(name + title, name + asWord(title))

  const lines = new Map([...characters].map(([from, to]) => [from, from + to]))
  for (const [phrase, conversion] of needed) {
    const [first = '', ...rest] = phrase
    const whole = conversion === eachAlone(phrase) ? '' : `:${conversion}`
    lines.set(first, `${lines.get(first) ?? first + first} ${rest.join('')}${whole}`)
  }
  return [...lines.values()].sort().join('\n')
}

/**
 * Phrases that differ from the conversion of each character alone, and those that keep such a one from being found
 * inside them or across their end: 电子表 is a watch, 电子表格 isn't.
 */
function neededPhrases(phrases: Conversions, eachAlone: (text: string) => string): Conversions {
  const short = [...phrases].filter(([phrase]) => [...phrase].length <= longestPhrase)
  const differing = new Map(short.filter(([phrase, conversion]) => conversion !== eachAlone(phrase)))
  const beginnings = new Set<string>()
  for (const [phrase, conversion] of differing) {
    for (let end = 1; end <= phrase.length; end++) {
      const beginning = phrase.slice(0, end)
      if (!conversion.startsWith(eachAlone(beginning))) beginnings.add(beginning)
    }
  }
  const isNeeded = (phrase: string) => {
    if (differing.has(phrase)) return true
    for (let start = 0; start < phrase.length; start++) {
      if (start > 0 && beginnings.has(phrase.slice(start))) return true
      for (let end = start + 2; end < phrase.length; end++) if (differing.has(phrase.slice(start, end))) return true
    }
    return false
  }
  return new Map(short.filter(([phrase]) => isNeeded(phrase)))
}

const simplifiedToTraditional = tableOf(
  new Map([...variants, ...inTaiwan(await dictionary('STCharacters'))]),
  inTaiwan(await dictionary('STPhrases')),
  simplifiedMending,
)
const traditionalToSimplified = tableOf(
  await dictionary('TSCharacters'),
  await dictionary('TSPhrases'),
  traditionalMending,
)

copyFileSync('node_modules/opencc-js/LICENSES/Apache-2.0.txt', 'src/data/reference/chinese_tables.LICENSE.txt')
writeFileSync(
  'src/data/reference/chinese_tables.ts',
  `// Made by \`npm run chinese\` from the dictionaries of OpenCC, with changes. Their licence stands beside this file.
import type { ChineseScriptDirection, ChineseTable } from '@/domain/services/text/chinese_conversion_tools'

export const chineseTables: Readonly<Record<ChineseScriptDirection, ChineseTable>> = {
  simplifiedToTraditional: \`${simplifiedToTraditional}\`,
  traditionalToSimplified: \`${traditionalToSimplified}\`,
}
`,
)
