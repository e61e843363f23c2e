import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { trim } from '@/core/text'

export type MorseDirection = 'encode' | 'decode'

/** Those of the international recommendation, with "!", ";" and "_", which many use. */
const table = `A .- B -... C -.-. D -.. E . F ..-. G --. H .... I .. J .--- K -.- L .-.. M -- N -. O --- P .--. Q --.-
  R .-. S ... T - U ..- V ...- W .-- X -..- Y -.-- Z --.. 0 ----- 1 .---- 2 ..--- 3 ...-- 4 ....- 5 ..... 6 -....
  7 --... 8 ---.. 9 ----. . .-.-.- , --..-- ? ..--.. ! -.-.-- : ---... ; -.-.-. / -..-. - -....- _ ..--.- ( -.--.
  ) -.--.- @ .--.-. = -...- + .-.-. ' .----. " .-..-.`
const codes = new Map(Array.from(table.matchAll(/(\S) (\S+)/g), ([, character = '', code = '']) => [character, code]))
const characters = new Map([...codes].map(([character, code]) => [code, character]))
// The call for help is one sign, without gaps.
characters.set('...---...', 'SOS')

const quotes: Readonly<Record<string, string>> = { '“': '"', '”': '"', '‘': "'", '’': "'" }
const blanks = /[\s\u0085]+/

export function convert(text: string, direction: MorseDirection): string {
  if (trim(text) === '') throw new FormatError('请输入转换内容')
  return direction === 'encode' ? encode(text) : decode(text)
}

export function encode(text: string): string {
  return trim(text).split(blanks).map(encodeWord).join(' / ')
}

function encodeWord(word: string): string {
  return Array.from(word, (character, at) => {
    const code = codes.get((quotes[character] ?? (narrow(character) || character)).toUpperCase())
    if (!code) throw new FormatError(`不支持字符“${character}”（第 ${at + 1} 位）`)
    return code
  }).join(' ')
}

/** Dots and dashes may be those that input methods write. */
export function decode(text: string): string {
  // Some phones turn three dots into one sign and, only then, also two hyphens.
  const typed = /…|—-/.test(text) ? text.replaceAll('…', '...').replaceAll('—', '--') : text
  const plain = trim(typed)
    .replace(/[·•⋅∙●．。]/g, '.')
    .replace(/[−—–－‐_]/g, '-')
  return plain.split(/[/／]/).map(decodeWord).join(' ')
}

function decodeWord(word: string): string {
  const groups = trim(word).split(blanks)
  if (groups[0] === '') throw new FormatError('单词分隔符之间缺少摩尔斯码')
  return groups
    .map((group, at) => {
      if (/[^.-]/.test(group)) throw new FormatError(`第 ${at + 1} 组包含无效符号“${group}”`)
      const character = characters.get(group)
      if (!character) throw new FormatError(`无法识别第 ${at + 1} 组摩尔斯码“${group}”`)
      return character
    })
    .join('')
}
