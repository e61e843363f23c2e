import { signAdvice } from './foreign_signs'
import { placeText } from './text'

interface Place {
  /** Where the part begins that can't be read on, and how far it was read. */
  readonly from: number
  readonly to: number
  /** The innermost element around it. */
  readonly element?: { readonly name: string; readonly start: number }
}

/** The parser's messages in the user's words. The first that fits counts. */
const sentences: readonly (readonly [said: RegExp, sentence: string])[] = [
  [/^document must contain.*/, '缺少根元素'],
  [/^documents may contain.*/, '只能有一个根元素'],
  [/^text data outside.*/, '根元素之外不能有文字'],
  [/^unmatched closing tag: (.*)\./, '多余的结束标签 </$1>'],
  [/^duplicate attribute: (.*)\./, '属性 $1 重复'],
  [/^attribute without value.*/, '属性缺少值'],
  [/^unquoted attribute value.*/, '属性值缺少引号'],
  [/^no whitespace between.*/, '属性之间缺少空格'],
  [/.*in attribute name.*/, '属性名无效，或属性缺少值'],
  [/.*in tag name.*/, '标签名无效，文字中的“<”应写成 &lt;'],
  [/.*clos(?:ing|e) tag.*/, '结束标签无效'],
  [/^forward-slash.*/, '“/”后面缺少“>”'],
  [/.*entity.*/, '实体无效或没有定义'],
  [/^malformed comment.*/, '注释中不能有“--”'],
  [/^the string.*/, '文字中的“]]>”应写成 ]]&gt;'],
  [/.*doctype.*/, 'DOCTYPE 的位置不对'],
  [/^(?:an|the) XML declaration must.*/, 'XML 声明只能在开头'],
  [/^processing instruction.*/, '处理指令无效'],
  [/^disallowed character.*/, '不允许的字符，或属性值缺少引号'],
  [/^incorrect syntax.*/, '“<!”后面的内容无效'],
  [/.*/s, 'XML 声明无效'],
]

/** The most frequent fault. The parser takes all up to the next ";" for a name and complains of that. */
const strayAmpersand = /&(?!#\d+;|#x[\da-f]+;|[\p{L}_:][\p{L}\p{N}.:_-]*;)/iu

/** What is wrong with a text that the parser refused, and where. */
export function xmlFault(message: string, text: string, { from, to, element }: Place): string {
  const said = message.replace(/^\d+:\d+: /, '')
  const unread = text.slice(from, to)
  const ampersand = unread.startsWith('<!') ? -1 : unread.search(strayAmpersand)
  if (ampersand >= 0) return `“&”应写成 &amp;${placeText(text, from + ampersand)}`
  if (/^(?:unclosed|unexpected end|document must)/.test(said) && unread.startsWith('<')) {
    return `从这里开始的标签、注释或 CDATA 没有结束${placeText(text, from)}`
  }
  if (element && said.startsWith('unclosed')) return `<${element.name}> 没有闭合${placeText(text, element.start)}`
  if (element && said.startsWith('unexpected close')) {
    const tag = text.lastIndexOf('<', to - 1)
    return `结束标签 ${text.slice(tag, to)} 与 <${element.name}> 不对应${placeText(text, tag)}`
  }
  const [pattern, sentence] = sentences.find(([pattern]) => pattern.test(said)) ?? ['', '']
  const at = said.startsWith('text data') ? from + unread.search(/\S|$/) : to - 1
  return said.replace(pattern, sentence) + placeText(text, at) + signAdvice(text, at)
}
