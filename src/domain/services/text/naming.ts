import { FormatError } from '@/core/errors'
import { narrow } from '@/core/number_text'
import { capitalize } from './letter_case'

const styles = {
  camel: (words: string[]) => words.map((word, at) => (at === 0 ? word : capitalize(word))).join(''),
  pascal: (words: string[]) => words.map(capitalize).join(''),
  snake: (words: string[]) => words.join('_'),
  kebab: (words: string[]) => words.join('-'),
  constant: (words: string[]) => words.join('_').toUpperCase(),
}

export type NamingStyle = keyof typeof styles

export function convertNamingStyle(name: string, style: NamingStyle): string {
  const words = namingWords(name).map((word) => word.toLowerCase())
  if (words.length === 0) throw new FormatError('请输入可转换的英文名称')
  return styles[style](words)
}

/** A word also ends where a capital follows a small letter or a digit, and an abbreviation before the next word: "XML Parser". */
function namingWords(name: string): string[] {
  return (
    narrow(name)
      .replace(/([a-z0-9])([A-Z])/g, '$1 $2')
      // "IDs" is no word "Ds".
      .replace(/([A-Z])(?=[A-Z][a-z])(?![A-Z]s(?![a-z]))/g, '$1 ')
      .match(/[A-Za-z0-9]+/g) ?? []
  )
}
