import type { PageViewport, PDFPageProxy } from 'pdfjs-dist'
import type { Box } from '../boxes'
import type { Words } from '../words'

interface Annotation {
  readonly subtype: string
  readonly rect: readonly number[]
  readonly hidden?: boolean
  readonly password?: boolean
  /** The lines as they are shown, where the file has them. */
  readonly textContent?: readonly string[]
  readonly fieldType?: 'Tx' | 'Ch' | 'Btn' | 'Sig'
  readonly fieldValue?: string | readonly string[] | null
  readonly options?: readonly { readonly exportValue: string; readonly displayValue: string }[]
  /** Shows one of its options, not all. */
  readonly combo?: boolean
  readonly checkBox?: boolean
  readonly exportValue?: string
  readonly radioButton?: boolean
  readonly buttonValue?: string
  readonly defaultAppearanceData?: { readonly fontSize: number }
}

/** What was filled into the fields of a form, or written onto the page later: files keep it apart from the page's texts. */
export async function typedWords(page: PDFPageProxy, viewport: PageViewport) {
  const annotations: Annotation[] = await page.getAnnotations()
  const fields = annotations.flatMap((annotation): Words[] => {
    const shown = linesOf(annotation)
    const lines = shown.length > 0 || !isToFill(annotation) ? shown : [blank]
    const [x1 = 0, y1 = 0, x2 = 0, y2 = 0] = viewport.convertToViewportRectangle([...annotation.rect]) as number[]
    const [top, height] = [Math.min(y1, y2), Math.abs(y1 - y2)]
    const isButton = annotation.fieldType === 'Btn'
    const size =
      annotation.defaultAppearanceData?.fontSize || Math.min(12, ((isButton ? 1 : 0.7) * height) / lines.length)
    const first = lines.length > 1 ? top + size : top + height / 2 + 0.35 * size
    return lines.map((text, at) => {
      if (text === blank) {
        const width = Math.abs(x1 - x2)
        const text = blank.repeat(Math.max(1, Math.round(width / (1.1 * size))))
        return { text, x: Math.min(x1, x2), y: first, width, size, font: '' }
      }
      const width = Math.min(Math.abs(x1 - x2), 0.5 * size * text.length)
      return { text, x: Math.min(x1, x2) + 2, y: first + 1.2 * size * at, width, size, font: '' }
    })
  })
  return { typed: fields.filter((field) => !isBlank(field)), blanks: fields.filter(isBlank) }
}

/** Shows where to write. */
const blank = '__'

export function isBlank({ text }: Words): boolean {
  return /^_+$/.test(text)
}

/** Whether it is an empty field for a text. */
function isToFill({ subtype, hidden, fieldType, combo }: Annotation): boolean {
  return subtype === 'Widget' && !hidden && (fieldType === 'Tx' || combo === true)
}

function linesOf({ subtype, hidden, password, textContent, ...field }: Annotation): readonly string[] {
  const { fieldType, fieldValue, options = [] } = field
  if (hidden || password || !(subtype === 'FreeText' || subtype === 'Widget')) return []
  if (fieldType === 'Btn') {
    const own = field.checkBox ? field.exportValue : field.radioButton ? field.buttonValue : undefined
    return own && own === fieldValue ? ['☑'] : []
  }
  if (textContent?.length) return textContent
  if (fieldType === 'Ch' && !field.combo) return options.map(({ displayValue }) => displayValue)
  const shown = [fieldValue ?? ''].flat().map((value) => {
    return options.find(({ exportValue }) => exportValue === value)?.displayValue ?? value
  })
  return shown.flatMap((value) => String(value).split(/\r\n?|\n/)).filter((line) => line.trim())
}

/** The lines to write on, but for those in tables: an empty cell shows by itself where to write. */
export function withBlanks(words: readonly Words[], blanks: readonly Words[], tables: readonly Box[]): Words[] {
  const isInTable = ({ x, y }: Words) =>
    tables.some(({ left, top, right, bottom }) => x > left - 2 && x < right && y > top && y < bottom)
  return withTyped(
    words,
    blanks.filter((field) => !isInTable(field)),
  )
}

/** Each behind its label, else before the word beside it or what stands below it. */
export function withTyped(words: readonly Words[], typed: readonly Words[]): Words[] {
  const all = [...words]
  for (const next of typed) {
    const isBeside = ({ y }: Words) => Math.abs(y - next.y) < next.size / 2
    const label = all.findLastIndex((part) => isBeside(part) && part.x < next.x)
    const behind = all.findIndex((part) => isBeside(part) || part.y > next.y)
    all.splice(label >= 0 ? label + 1 : behind >= 0 ? behind : all.length, 0, next)
  }
  return all
}
