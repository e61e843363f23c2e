const start = /(?:(?:https?|ftp):\/\/|www\.)/.source
/** Another link without a blank before it, as in "https://a.example或https://b.example" and in rows of a table. */
const next = /(?<=[,;()!\u3400-\u9fff]|[\u3400-\u9fff]:)(?:(?:https?|ftp):\/\/|www\.)|(?<=\w)https?:\/\//.source
const character = /[^\s<>{}[\]"'`|\\\u200b-\u206f\u3000-\u303f\uff00-\uff65]/.source
/**
 * A link starts with its scheme or "www." and ends before white space, invisible signs, brackets, quotes, Chinese
 * punctuation and the next link. The one in "?to=https://…" belongs to it.
 */
export const link = new RegExp(`${start}(?:(?!${next})${character})+`, 'gi')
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
