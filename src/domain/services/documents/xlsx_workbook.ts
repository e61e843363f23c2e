import { FormatError } from '@/core/errors'
import { type OfficeParts, readElements, readPackage } from './office_package'

const workbookPart = 'xl/workbook.xml'
const linksPart = 'xl/_rels/workbook.xml.rels'
const unreadable = '无法读取 XLSX 压缩结构'

export interface Workbook {
  /** The first sheet that Excel shows. */
  readonly sheet: Uint8Array
  readonly strings: Uint8Array | undefined
  readonly styles: Uint8Array | undefined
  /** Its dates count from 1904, as those of old Macs did. */
  readonly startsIn1904: boolean
}

export function readWorkbook(bytes: Uint8Array): Workbook {
  const { names, startsIn1904 } = findParts(readPackage(bytes, [workbookPart, linksPart], unreadable))
  const parts = readPackage(bytes, Object.values(names), unreadable)
  const sheet = parts[names.sheet]
  if (!sheet) throw new FormatError('工作簿中没有可读取的第一个工作表')
  return { sheet, strings: parts[names.strings], styles: parts[names.styles], startsIn1904 }
}

/** Sheets are stored under any name and in any order. */
function findParts({ [workbookPart]: workbook, [linksPart]: links }: OfficeParts) {
  const names = { sheet: 'xl/worksheets/sheet1.xml', strings: 'xl/sharedStrings.xml', styles: 'xl/styles.xml' }
  let startsIn1904 = false
  if (!workbook || !links) return { names, startsIn1904 }
  const sheets = new Map<string, string>()
  readElements(links, '工作簿 XML 损坏', {
    open(_, { Id = '', Type = '', Target = '' }) {
      const name = Target.startsWith('/') ? Target.slice(1) : `xl/${Target}`
      if (Type.endsWith('/worksheet')) sheets.set(Id, name)
      else if (Type.endsWith('/sharedStrings')) names.strings = name
      else if (Type.endsWith('/styles')) names.styles = name
    },
  })
  const shown: string[] = []
  const hidden: string[] = []
  readElements(workbook, '工作簿 XML 损坏', {
    open(name, attributes) {
      if (name === 'workbookPr') startsIn1904 ||= /^(?:1|true)$/.test(attributes.date1904 ?? '')
      const sheet = name === 'sheet' && sheets.get(attributes['r:id'] ?? '')
      if (sheet) (/hidden/i.test(attributes.state ?? '') ? hidden : shown).push(sheet)
    },
  })
  names.sheet = shown[0] ?? hidden[0] ?? names.sheet
  return { names, startsIn1904 }
}
