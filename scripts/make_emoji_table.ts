/** Writes all emoji with their Chinese names from Debian's packages `unicode-data` and `unicode-cldr-core`: `npm run emoji`. */
import { readFileSync, writeFileSync } from 'node:fs'
import { emoji } from '@/data/reference/emoji'

const unicode = '/usr/share/unicode'
/** By Unicode's group, or by its part for hands. */
const categories: Readonly<Record<string, string>> = {
  'Smileys & Emotion': '表情',
  'People & Body': '人物',
  'Animals & Nature': '自然',
  'Food & Drink': '食物',
  Activities: '活动',
  'Travel & Places': '旅行',
  Objects: '物品',
  Symbols: '符号',
  Flags: '旗帜',
}
/**
 * The five modifiers for the colour of skin. An emoji with one of them is skipped, which leaves
 * the neutral picture.
 */
const skinTone = /[\u{1f3fb}-\u{1f3ff}]/u
/** Phones sold in mainland China show nothing in its place. */
const notShown = '\u{1F1F9}\u{1F1FC}'

/** What people in China call them besides. */
const everydayWords: Readonly<Record<string, string>> = {
  '🐶': '狗头 旺柴',
  '🍉': '吃瓜',
  '🥺': '可爱 可怜',
  '😴': '晚安',
  '🌅': '早安',
  '🪙': '金币',
  '🤭': '偷笑',
  '😅': '流汗 尴尬',
  '📍': '定位 位置 地点',
  '🦖': '恐龙',
  '🦕': '恐龙',
  '🥇': '第一名',
  '💩': '便便',
  '💯': '100',
  '🫰': '比心',
  '🫶': '比心',
  '🧨': '鞭炮 春节 新年',
  '🏮': '春节 新年',
  '🧧': '春节 新年',
  '🇨🇳': '五星红旗',
  '🤙': '666 六六六',
  '⏰': '时间',
}

/**
 * Both maps have the symbol as their key, as the annotation files spell it. An entry of type "tts"
 * holds the one name, the other entry for the same symbol the keywords, as in "a | b".
 */
const names = new Map<string, string>()
const keywords = new Map<string, string[]>()
for (const folder of ['annotations', 'annotationsDerived']) {
  const xml = readFileSync(`${unicode}/cldr/common/${folder}/zh.xml`, 'utf8')
  for (const [, symbol = '', type, text = ''] of xml.matchAll(
    /<annotation cp="([^"]+)"( type="tts")?[^>]*>([^<]+)</g,
  )) {
    if (type) names.set(symbol, text)
    else keywords.set(symbol, text.split(' | '))
  }
}

/**
 * Symbols are compared as whole strings, so one that is spelled without its variation selector in
 * that list would turn up here again.
 */
const common = new Set(emoji.map(({ symbol }) => symbol))
const rows = new Map<string, string[]>()
/**
 * Headings set this for the emoji lines after them, so the lines have to be read in order.
 */
let category = ''
for (const line of readFileSync(`${unicode}/emoji/emoji-test.txt`, 'utf8').split('\n')) {
  const [, group] = /^# group: (.+)/.exec(line) ?? []
  const [, part] = /^# subgroup: (.+)/.exec(line) ?? []
  if (group) category = categories[group] ?? ''
  // Splits the group of people by its subgroups: "hand-fingers-open" leads to 手势, a later "person"
  // back to 人物. Without the second half of the condition everything after the first hands would
  // stay with them.
  if (part && (category === '人物' || category === '手势')) category = /^hand|^body/.test(part) ? '手势' : '人物'
  // Other lines repeat the same pictures with selectors left out and would give duplicates.
  const [, codes] = /^([\dA-F ]+?) +; fully-qualified/.exec(line) ?? []
  const symbol = codes && String.fromCodePoint(...codes.split(' ').map((code) => Number.parseInt(code, 16)))
  if (!symbol || skinTone.test(symbol) || common.has(symbol) || symbol === notShown) continue
  // The annotations are looked up without U+FE0F, but the row keeps the symbol with it.
  const bare = symbol.replaceAll('\ufe0f', '')
  // "旗: 中国" becomes "中国", from which the flag's further word "中国国旗" is made below.
  const name = names.get(bare)?.replace(/^旗: /, '')
  if (!name) continue
  const others = (keywords.get(bare) ?? []).filter((word) => word !== name)
  if (/^\p{RI}/u.test(symbol)) others.push(`${name}国旗`)
  // Words that are already there are left out, so none of these doubles a keyword.
  others.push(...(everydayWords[symbol]?.split(' ').filter((word) => !others.includes(word)) ?? []))
  rows.set(category, [...(rows.get(category) ?? []), [symbol, name, ...others].join('|')])
}

const copyright = readFileSync('/usr/share/doc/unicode-cldr-core/copyright', 'utf8')
writeFileSync('src/data/reference/all_emoji.LICENSE.txt', copyright)
writeFileSync(
  'src/data/reference/all_emoji.ts',
  `// Made by \`npm run emoji\` from Unicode's data. Its licence stands beside this file.

/** By category, a line each: the picture, its name and other words for it. Those of \`emoji.ts\` are missing here. */
export const allEmoji: Readonly<Record<string, string>> = {
${[...rows].map(([category, lines]) => `  ${category}: \`${lines.join('\n')}\`,`).join('\n')}
}
`,
)
