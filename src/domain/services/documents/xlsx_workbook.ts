import { FormatError } from '@/core/errors'
import { type OfficeParts, readElements, readPackage } from './office_package'

const workbookPart = 'xl/workbook.xml'
const linksPart = 'xl/_rels/workbook.xml.rels'
const unreadable = '无法读取 XLSX 压缩结构'

interface SheetName {
  readonly title: string
  readonly part: string
}

/** One sheet with what the workbook keeps for all of them. */
export interface Sheet {
  /** On its tab. */
  readonly title: string
  readonly cells: Uint8Array
  readonly strings: Uint8Array | undefined
  readonly styles: Uint8Array | undefined
  /** Its dates count from 1904, as those of old Macs did. */
  readonly startsIn1904: boolean
}

/** Those that Excel shows, in its order. Only one is unpacked at a time. */
export function* readSheets(bytes: Uint8Array): Generator<Sheet> {
  const { sheets, names, startsIn1904 } = findParts(readPackage(bytes, [workbookPart, linksPart], unreadable))
  for (const { title, part } of sheets) {
    const parts = readPackage(bytes, [part, ...Object.values(names)], unreadable)
    const cells = parts[part]
    if (!cells) throw new FormatError('工作簿中没有可读取的第一个工作表')
    yield { title, cells, strings: parts[names.strings], styles: parts[names.styles], startsIn1904 }
  }
}

/** Sheets are stored under any name and in any order. */
function findParts({ [workbookPart]: workbook, [linksPart]: links }: OfficeParts) {
  const names = { strings: 'xl/sharedStrings.xml', styles: 'xl/styles.xml' }
  const usual: readonly SheetName[] = [{ title: '', part: 'xl/worksheets/sheet1.xml' }]
  let startsIn1904 = false
  if (!workbook || !links) return { sheets: usual, names, startsIn1904 }
  const parts = new Map<string, string>()
  readElements(links, '工作簿 XML 损坏', {
    open(_, { Id = '', Type = '', Target = '' }) {
      const name = Target.startsWith('/') ? Target.slice(1) : `xl/${Target}`
      if (Type.endsWith('/worksheet')) parts.set(Id, name)
      else if (Type.endsWith('/sharedStrings')) names.strings = name
      else if (Type.endsWith('/styles')) names.styles = name
    },
  })
  const shown: SheetName[] = []
  const hidden: SheetName[] = []
  readElements(workbook, '工作簿 XML 损坏', {
    open(name, attributes) {
      if (name === 'workbookPr') startsIn1904 ||= /^(?:1|true)$/.test(attributes.date1904 ?? '')
      const part = name === 'sheet' && parts.get(attributes['r:id'] ?? '')
      if (part) (/hidden/i.test(attributes.state ?? '') ? hidden : shown).push({ title: attributes.name ?? '', part })
    },
  })
  return { sheets: [shown, hidden, usual].find(({ length }) => length > 0) ?? usual, names, startsIn1904 }
}
