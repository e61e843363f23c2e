const first = 0x4e00
const last = 0x9fff

/**
 * The browser knows one reading of each character, and not always the one with which names, places and words begin: it
 * puts 曾 beside 层 and 长沙 beside 张. Each of these is compared as the character behind it.
 */
const readings = new Map(
  '曾增 长常 長常 厦夏 廈夏 翟宅 覃秦 仇求 泊伯 茄切 咳壳 蛤格 畜蓄 晟盛 靓亮'
    .split(' ')
    .map(([from, to]) => [from, to]),
)

/**
 * The same text with other characters in the place of its Chinese ones, so that comparing units orders them as a
 * dictionary does: 阿, 李, 王, 张. Only the few characters that occur are compared by the browser, which is slow at it.
 */
export function inPinyinOrder(typed: string): string {
  // Only in this name is it read as 崇.
  const text = typed.replace(/重(?=[庆慶])/g, '崇')
  const units = new Uint16Array(text.length)
  const ranks = new Uint16Array(last - first + 1)
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    units[at] = unit
    if (unit >= first && unit <= last) ranks[unit - first] = 1
  }
  const found = Array.from(ranks.keys()).filter((place) => ranks[place])
  if (found.length === 0) return text
  const { compare } = new Intl.Collator('zh-CN')
  const reading = (character: string) => readings.get(character) ?? character
  const sorted = found
    .map((place) => String.fromCharCode(first + place))
    .sort((one, other) => compare(reading(one), reading(other)))
  for (const [rank, character] of sorted.entries()) ranks[character.charCodeAt(0) - first] = rank
  for (let at = 0; at < units.length; at++) {
    const unit = units[at] as number
    if (unit >= first && unit <= last) units[at] = first + (ranks[unit - first] as number)
  }
  return new TextDecoder('utf-16le').decode(units)
}
