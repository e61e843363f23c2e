import Presentation from 'pptxgenjs'
import { FormatError } from '@/core/errors'
import { type Design, designs, type Look, slideSize } from './designs'
import { type Slide, slidesOf, widthOf } from './outline'

const font = 'Microsoft YaHei'
const box = { margin: 0, fontFace: font }

/** A PPTX of an outline. */
export async function makePresentation(designId: string, outline: string): Promise<Uint8Array> {
  const design = designs[designId]
  if (!design) throw new FormatError('没有这个模板，请重新选择')
  const slides = slidesOf(outline)
  const file = new Presentation()
  file.defineLayout({ name: 'wide', ...slideSize })
  file.layout = 'wide'
  file.title = slides[0]?.title ?? ''
  file.company = ''
  for (const slide of slides) addSlide(file, slide, design)
  return (await file.write({ outputType: 'uint8array', compression: true })) as Uint8Array
}

function addSlide(file: Presentation, slide: Slide, { accent, cover, page }: Design): void {
  if (slide.kind === 'points') {
    const shown = addGround(file, page)
    const size = sizeWithin(slide.title, 11.6, [20, 30])
    shown.addText(slide.title, {
      ...box,
      x: 0.7,
      y: 0.5,
      w: 11.6,
      h: 0.85,
      fontSize: size,
      bold: true,
      color: page.ink,
    })
    const points = slide.points.map(({ text, isInner }) => ({
      text,
      options: { bullet: { indent: 20 }, indentLevel: isInner ? 1 : 0, breakLine: true },
    }))
    const isShort = slide.points.length < 7 && slide.points.every(({ text }) => widthOf(text) < 28)
    const look = {
      fontSize: isShort ? 26 : 20,
      color: page.ink,
      lineSpacingMultiple: 1.2,
      paraSpaceAfter: 6,
      valign: 'top',
    } as const
    shown.addText(points, { ...box, ...look, x: 0.7, y: 1.75, w: 11.9, h: 5.2 })
    return
  }
  const shown = addGround(file, cover)
  const isCover = slide.kind === 'cover'
  const small = { ...box, x: 1, w: 8.2, h: 1, color: isCover ? cover.ink : accent }
  const size = sizeWithin(slide.title, 16.4, [28, isCover ? 48 : 40])
  const title = { ...box, x: 1, y: 2.4, w: 8.2, h: 2, fontSize: size, bold: true, color: cover.ink }
  shown.addText(slide.title, { ...title, valign: 'middle' })
  if (!slide.text) return
  if (isCover) shown.addText(slide.text, { ...small, y: 4.7, fontSize: 18, valign: 'top' })
  else shown.addText(slide.text, { ...small, y: 1.3, fontSize: 44, bold: true, valign: 'bottom' })
}

function addGround(file: Presentation, { ground, shapes }: Look) {
  const slide = file.addSlide()
  slide.background = { color: ground }
  for (const { kind, color, ...place } of shapes) slide.addShape(kind, { ...place, fill: { color } })
  return slide
}

/** In points: as large as lets the text fit into so many inches. What needs more at the smallest size takes another line. */
function sizeWithin(text: string, inches: number, [smallest, largest]: readonly [number, number]): number {
  return Math.min(largest, Math.max(smallest, Math.floor((inches * 72 * 0.92) / widthOf(text))))
}
