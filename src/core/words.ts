/** Browsers split long texts in a time that grows with the square of their length: these pieces end where words do. */
const pieces = /.{1,500}(?:[\s，。！？；、]|$)|.{1,500}/gs

/** What browsers without a dictionary can tell: words of letters and digits, and one Chinese character after the other. */
const plainWord =
  /\p{Script=Han}|(?:(?!\p{Script=Han})[\p{L}\p{M}\p{N}_])+(?:['’.](?:(?!\p{Script=Han})[\p{L}\p{N}])+)*/gu

/** The words of a text in their order, Chinese ones too: "南京市", "长江", "don't", "3.5". Marks and blanks are left out. */
export function* wordsOf(text: string): Generator<string> {
  if (!('Segmenter' in Intl)) {
    for (const [word] of text.matchAll(plainWord)) yield word
    return
  }
  const segmenter = new Intl.Segmenter('zh', { granularity: 'word' })
  for (const [piece] of text.matchAll(pieces)) {
    // Firefox calls what stands before a mark no word, and Safari a number: "很好。", "15".
    for (const { segment } of segmenter.segment(piece)) if (/[\p{L}\p{N}]/u.test(segment)) yield segment
  }
}
