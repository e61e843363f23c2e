const unspaced = /[\u3005-\u3007\u3041-\u30ff\u3400-\u9fff]/
/** No word reaches further. */
const farthest = 8

let words: Intl.Segmenter | undefined

/** Whether a Chinese or Japanese word begins in one text and ends in the next, as where a line was full. */
export function cutsWord(text: string, next: string): boolean {
  const [before, behind] = [text.trimEnd().slice(-farthest), next.trimStart().slice(0, farthest)]
  if (!unspaced.test(before.slice(-1)) || !unspaced.test(behind.charAt(0))) return false
  words ??= new Intl.Segmenter('zh', { granularity: 'word' })
  const word = words.segment(before + behind).containing(before.length)
  return word !== undefined && word.index < before.length
}
