import { link, withoutSentence } from './links'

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
  ['「', '"'],
  ['」', '"'],
  ['『', "'"],
  ['』', "'"],
  ['、', ','],
  ['～', '~'],
  ['\u3000', ' '],
] as const

const english = new Map<string, string>([...pairs, ...onlyToEnglish])
const chinese = new Map<string, string>(pairs.map(([wide, ascii]) => [ascii, wide]))

const marks = /[\p{P}\p{S}\u3000]/gu
/** "1,234.50", "12:30", "a.example", ".NET", "J. K. Rowling" and the "1." of a list hold marks that belong to them. */
const inside =
  /\.(?<=^[ \t]*\d[\d.]{0,20})|(?<![^\s,，、(（a-z\d])\.(?=[a-z\d])|(?<=\d)(?::(?=\d)|,(?=\d{3}(?!\d)))|(?<=\p{Script=Latin} ?)[,.!?:;](?= ?\p{Script=Latin})/u
/** Chinese marks bring their own room: the blank behind an English one goes with it. */
const linksAndMarks = new RegExp(
  `(${link.source})|(${inside.source})|\\.{3,}|(?:(?<=\\S) (?=\\())?${marks.source} ?`,
  'gimu',
)

/** Turns Chinese punctuation into English, or the other way round. Links, numbers and times keep theirs. */
export function convertPunctuation(text: string, toEnglish: boolean): string {
  if (toEnglish) return text.replaceAll('……', '...').replace(marks, (mark) => english.get(mark) ?? mark)
  return text.replace(linksAndMarks, (found, matched?: string, kept?: string) => {
    if (matched === undefined) return kept ?? (found.startsWith('...') ? '……' : (chinese.get(found.trim()) ?? found))
    const url = withoutSentence(matched)
    return url + convertPunctuation(matched.slice(url.length), false)
  })
}
