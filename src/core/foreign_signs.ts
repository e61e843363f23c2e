/** By name: on many screens the wide ones look like those that code has in their place. */
const names: Readonly<Record<string, string>> = {
  '“”‘’＂＇': '引号',
  '，、': '逗号',
  '：': '冒号',
  '；': '分号',
  '。．': '句点',
  '（）［］【】｛｝＜＞《》': '括号',
  '＝': '等号',
}

/** Behind a sentence about a fault in code: which sign there was written by a Chinese keyboard or an article. */
export function signAdvice(code: string, at: number): string {
  const sign = code[at]
  const signs = sign && Object.keys(names).find((signs) => signs.includes(sign))
  return signs ? `，这里的${names[signs]}要用英文的` : ''
}
