import { quotedCell } from '@/core/csv'
import { narrow, parseInteger } from '@/core/number_text'
import { trim } from '@/core/text'

export interface AsciiEntry {
  readonly decimal: number
  readonly hex: string
  /** What is shown for the character, such as "LF". */
  readonly character: string
  readonly description: string
}

const controls = [
  ['NUL', '空字符'],
  ['SOH', '标题开始'],
  ['STX', '正文开始'],
  ['ETX', '正文结束'],
  ['EOT', '传输结束'],
  ['ENQ', '询问'],
  ['ACK', '确认'],
  ['BEL', '响铃'],
  ['BS', '退格'],
  ['HT', '水平制表'],
  ['LF', '换行'],
  ['VT', '垂直制表'],
  ['FF', '换页'],
  ['CR', '回车'],
  ['SO', '移出'],
  ['SI', '移入'],
  ['DLE', '数据链路转义'],
  ['DC1', '设备控制 1'],
  ['DC2', '设备控制 2'],
  ['DC3', '设备控制 3'],
  ['DC4', '设备控制 4'],
  ['NAK', '否定确认'],
  ['SYN', '同步空闲'],
  ['ETB', '传输块结束'],
  ['CAN', '取消'],
  ['EM', '介质结束'],
  ['SUB', '替换'],
  ['ESC', '转义'],
  ['FS', '文件分隔符'],
  ['GS', '组分隔符'],
  ['RS', '记录分隔符'],
  ['US', '单元分隔符'],
  ['SPACE', '空格'],
] as const

export const entries: readonly AsciiEntry[] = Array.from({ length: 128 }, (_, decimal) => {
  const [character, description] = controls[decimal] ?? (decimal === 127 ? ['DEL', '删除'] : printable(decimal))
  return { decimal, hex: decimal.toString(16).toUpperCase().padStart(2, '0'), character, description }
})

function printable(code: number): [character: string, description: string] {
  const character = String.fromCharCode(code)
  if (/\d/.test(character)) return [character, `数字 ${character}`]
  if (/[A-Z]/.test(character)) return [character, `大写字母 ${character}`]
  if (/[a-z]/.test(character)) return [character, `小写字母 ${character}`]
  return [character, '可打印符号']
}

/** What keyboards and code call them. */
const otherNames: Readonly<Record<string, string>> = {
  tab: 'ht',
  '\\t': 'ht',
  '\\n': 'lf',
  '\\r': 'cr',
  '\\0': 'nul',
  '\\b': 'bs',
}

/** A code finds its character alone; any other text what it stands in. */
export function search(query: string): readonly AsciiEntry[] {
  const typed = trim(narrow(query)).toLowerCase()
  const sought = otherNames[typed] ?? typed
  const byCode = entries[Number(parseInteger(sought) ?? -1)]
  if (byCode) return [byCode]
  return entries.filter(
    ({ hex, character, description }) =>
      hex.toLowerCase() === sought ||
      character.toLowerCase().includes(sought) ||
      description.toLowerCase().includes(sought),
  )
}

/** For pasting into a sheet. */
export function copyText({ decimal, hex, character, description }: AsciiEntry): string {
  return [decimal, hex, character, description].join('\t')
}

export function toCsv(shown: readonly AsciiEntry[]): string {
  const lines = shown.map(({ decimal, hex, character, description }) =>
    [decimal, hex, quotedCell(character), quotedCell(description)].join(','),
  )
  return ['Decimal,Hex,Character,Description', ...lines].join('\n')
}
