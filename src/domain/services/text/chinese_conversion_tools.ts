/** In the order shown to the user. */
export type ChineseScriptDirection = 'simplifiedToTraditional' | 'traditionalToSimplified'

/**
 * The characters and phrases of one direction, a line for each character: the character, its conversion, and what
 * follows it in each phrase that it begins, after a blank each. Where a phrase isn't converted character by character,
 * its whole conversion stands behind a colon: "发發 明 型:髮型". Weak phrases have a "~" before them.
 */
export type ChineseTable = string

/** A character, reached through those before it in a phrase. */
interface Step {
  /** Of the whole phrase that ends here, if one does. */
  conversion?: string
  /** A phrase of two characters that gives way to one which begins with the second and goes on. */
  isWeak?: boolean
  /** By code point, which is much quicker to look up than a text. */
  next?: Map<number, Step>
}

/** By the first character. Its line is read when it is first met: a short text needs few of thousands. */
type Dictionary = Map<number, string | Step>

const dictionaries = new Map<ChineseTable, Dictionary>()

/** Everywhere the longest phrase wins over the single character; what the table doesn't know stays as it is. */
export function convert(text: string, table: ChineseTable): string {
  const dictionary = dictionaryOf(table)
  let result = ''
  let unknownFrom = 0
  for (let start = 0; start < text.length; ) {
    const first = text.codePointAt(start) ?? 0
    const second = start + unitsOf(first)
    let end = second
    let conversion: string | undefined
    let step = firstStep(dictionary, first)
    for (let at = second; step; ) {
      if (step.conversion !== undefined && !(step.isWeak && isCrossed(dictionary, text, second, at))) {
        conversion = step.conversion
        end = at
      }
      const following = text.codePointAt(at) ?? 0
      step = step.next?.get(following)
      at += unitsOf(following)
    }
    if (conversion !== undefined) {
      result += text.slice(unknownFrom, start) + conversion
      unknownFrom = end
    }
    start = end
  }
  return result + text.slice(unknownFrom)
}

/** Whether a phrase that isn't weak begins at `start` and goes on beyond `end`. */
function isCrossed(dictionary: Dictionary, text: string, start: number, end: number): boolean {
  const first = text.codePointAt(start) ?? 0
  let step = firstStep(dictionary, first)
  for (let at = start + unitsOf(first); step; ) {
    if (at > end && step.conversion !== undefined && !step.isWeak) return true
    const following = text.codePointAt(at) ?? 0
    step = step.next?.get(following)
    at += unitsOf(following)
  }
  return false
}

/** UTF-16 writes some characters with two units. */
const unitsOf = (codePoint: number) => (codePoint > 0xffff ? 2 : 1)

function dictionaryOf(table: ChineseTable): Dictionary {
  let dictionary = dictionaries.get(table)
  if (!dictionary) {
    dictionary = new Map(table.split('\n').map((line) => [line.codePointAt(0) ?? 0, line]))
    dictionaries.set(table, dictionary)
  }
  return dictionary
}

function firstStep(dictionary: Dictionary, character: number): Step | undefined {
  const found = dictionary.get(character)
  if (typeof found !== 'string') return found
  const [single = '', ...phrases] = found.split(' ')
  const step: Step = { conversion: conversionIn(single) }
  for (const phrase of phrases) {
    const isWeak = phrase.startsWith('~')
    const [rest = '', conversion] = phrase.slice(isWeak ? 1 : 0).split(':')
    addPhrase(
      step,
      isWeak,
      rest,
      conversion ?? step.conversion + [...rest].map((each) => convertAlone(dictionary, each)).join(''),
    )
  }
  dictionary.set(character, step)
  return step
}

function addPhrase(step: Step, isWeak: boolean, rest: string, conversion: string): void {
  for (const character of rest) {
    const codePoint = character.codePointAt(0) ?? 0
    const next: Step = step.next?.get(codePoint) ?? {}
    step.next ??= new Map()
    step.next.set(codePoint, next)
    step = next
  }
  step.conversion = conversion
  step.isWeak = isWeak
}

function convertAlone(dictionary: Dictionary, character: string): string {
  const found = dictionary.get(character.codePointAt(0) ?? 0)
  return (typeof found === 'string' ? conversionIn(found) : found?.conversion) ?? character
}

/** The second character of a line. */
const conversionIn = (line: string) => String.fromCodePoint(line.codePointAt(unitsOf(line.codePointAt(0) ?? 0)) ?? 0)
