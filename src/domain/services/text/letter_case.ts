export type CaseStyle = 'uppercase' | 'lowercase' | 'title' | 'sentence' | 'swap'

/** Phones write ’ for the apostrophe. What is glued to a digit or "_" is no word. */
const latinWord = /(?<![\p{Script=Latin}\d_])\p{Script=Latin}[\p{Script=Latin}\p{M}'’]*(?![\p{Script=Latin}\d_])/gu

const styles: Readonly<Record<CaseStyle, (text: string) => string>> = {
  uppercase: (text) => text.toUpperCase(),
  lowercase: (text) => text.toLowerCase(),
  title: byLine((line) => line.replace(latinWord, (word) => capitalize(word.toLowerCase()))),
  sentence: (text) => sentenceCase(text, '。！？'),
  swap: byLine((line) => line.split('').map(swapUnit).join('')),
}

export function convertCase(text: string, style: CaseStyle): string {
  return styles[style](text)
}

/** Putting a long text together from short pieces takes several times as long when all is done at once. */
function byLine(convert: (line: string) => string): (text: string) => string {
  return (text) => text.split('\n').map(convert).join('\n')
}

/** The word, not a part of "A.I." or "I.E.". */
const pronoun = /(?<![\w.'’-])(I)(?![\w-]|\.\w)/

/**
 * Only the first letter A to Z of a sentence is a capital, and "I" stays one. One of ".!?" ends it before a blank, not in "3.5" or
 * "www.example.com", and one of the `chineseEnds` anywhere.
 */
export function sentenceCase(text: string, chineseEnds = ''): string {
  const lower = text
    .split(pronoun)
    .map((part) => (part === 'I' ? part : part.toLowerCase()))
    .join('')
  return lower.replace(new RegExp(`[a-zI](?:[^.!?${chineseEnds}]|[.!?](?=\\S))*`, 'g'), capitalize)
}

export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1)
}

function swapUnit(unit: string): string {
  const upper = unit.toUpperCase()
  return unit === upper ? unit.toLowerCase() : upper
}
