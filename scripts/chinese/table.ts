import type { ChineseTable } from '@/domain/services/text/chinese_conversion_tools'

export interface Dictionary {
  /** What each character becomes where no phrase says otherwise. */
  readonly characters: Map<string, string>
  readonly phrases: Map<string, string>
  readonly weak: Set<string>
}

export function convertEachAlone(text: string, { characters }: Dictionary): string {
  return [...text].map((character) => characters.get(character) ?? character).join('')
}

export function writeTable(dictionary: Dictionary): ChineseTable {
  const lines = new Map([...dictionary.characters].map(([from, to]) => [from, from + to]))
  for (const [phrase, conversion] of dictionary.phrases) {
    const [first = '', ...rest] = phrase
    const whole = conversion === convertEachAlone(phrase, dictionary) ? '' : `:${conversion}`
    lines.set(
      first,
      `${lines.get(first) ?? first + first} ${dictionary.weak.has(phrase) ? '~' : ''}${rest.join('')}${whole}`,
    )
  }
  return [...lines.values()].sort().join('\n')
}
