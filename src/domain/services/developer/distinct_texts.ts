import { FormatError } from '@/core/errors'

/** Draws until there are `count` different texts, in the order in which they came. Few possible ones end it with `failure`. */
export function distinctTexts(count: number, draw: () => string, failure: string): string[] {
  const texts = new Set<string>()
  for (let attempt = 0; texts.size < count; attempt++) {
    if (attempt === 20 * count) throw new FormatError(failure)
    texts.add(draw())
  }
  return [...texts]
}
