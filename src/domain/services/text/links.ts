/**
 * A link starts with its scheme or "www." and ends before white space, invisible signs, brackets, quotes and Chinese
 * punctuation.
 */
export const link = /(?:(?:https?|ftp):\/\/|www\.)[^\s<>{}[\]"'`|\\\u200b-\u206f\u3000-\u303f\uff00-\uff65]+/gi
/**
 * Where a Chinese sentence goes on behind a letter or digit that ends a link, or behind "a.example/". In "/item/北京",
 * "/搜索?q=" and "2026年.pdf" the characters belong to it.
 */
const sentence =
  /(?<=[a-z\d]|^[^/]*(?:\/\/[^/]*)?\/)(?!\p{Script=Han}+(?:[\w-]*\.[a-z\d]{2,4}(?![a-z\d])|[/?]))[,;:!(]?\p{Script=Han}.*$/iu
const trailingPunctuation = '.,;:!?)，。；：！？）'

/** Of what `link` matches, the part that is the link. */
export function withoutSentence(matched: string): string {
  const url = matched.replace(sentence, '')
  /** Closing brackets that nothing opens; "/wiki/Tea_(plant)" has none. */
  let strayBrackets = url.split(')').length - url.split('(').length
  let end = url.length
  while (end > 0 && trailingPunctuation.includes(url.charAt(end - 1))) {
    if (url.charAt(end - 1) === ')' && strayBrackets-- <= 0) break
    end--
  }
  return url.slice(0, end)
}
