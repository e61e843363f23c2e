import { searchable } from './text'

/** A text to be searched. Its blanks are gone, as people set them or not; it is known where they began a word. */
export interface SearchText {
  readonly text: string
  readonly begins: ReadonlySet<number>
}

export function searchText(text: string): SearchText {
  const begins = new Set<number>()
  let joined = ''
  for (const part of searchable(text).split(/[^\S\n]+/)) {
    begins.add(joined.length)
    joined += part
  }
  return { text: joined, begins }
}

/**
 * Whether `wanted`, a text without blanks, is there. Latin words are found by their beginning, so "ai" isn't in "email";
 * with `whole` they have to end there too.
 */
export function holds({ text, begins }: SearchText, wanted: string, whole = false): boolean {
  const isBetweenWords = (at: number) => !isLetter(text[at - 1]) || !isLetter(text[at]) || begins.has(at)
  for (let at = text.indexOf(wanted); at >= 0; at = text.indexOf(wanted, at + 1)) {
    if (isBetweenWords(at) && (!whole || isBetweenWords(at + wanted.length))) return true
  }
  return false
}

function isLetter(character = ''): boolean {
  return character >= 'a' && character <= 'z'
}
