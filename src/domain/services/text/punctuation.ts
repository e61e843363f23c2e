const pairs = [
  ['，', ','],
  ['。', '.'],
  ['！', '!'],
  ['？', '?'],
  ['：', ':'],
  ['；', ';'],
  ['（', '('],
  ['）', ')'],
  ['【', '['],
  ['】', ']'],
  ['《', '<'],
  ['》', '>'],
] as const

/** One ASCII mark stands for several of these, so there is no way back. */
const onlyToEnglish = [
  ['“', '"'],
  ['”', '"'],
  ['‘', "'"],
  ['’', "'"],
  ['、', ','],
  ['\u3000', ' '],
] as const

const english = new Map<string, string>([...pairs, ...onlyToEnglish])
const chinese = new Map<string, string>(pairs.map(([wide, ascii]) => [ascii, wide]))

/** Turns Chinese punctuation into English, or the other way round. */
export function convertPunctuation(text: string, toEnglish: boolean): string {
  const partners = toEnglish ? english : chinese
  return text.replace(/[\p{P}\p{S}\u3000]/gu, (mark) => partners.get(mark) ?? mark)
}
