import { PDFName } from '@cantoo/pdf-lib'
import { FormatError } from '@/core/errors'
import type { Given } from './given'
import { unpacksToTooMuch } from './libraries/unpacked'
import { damaged, openPdf, savePdf, tooMuch } from './pdf_file'
import { canOpen, type Photo, photosOf } from './photos'
import { drawAnnotations } from './word/drawings/drawn_annotations'
import { completeFonts, drawing, unknownCharacter } from './word/fonts/complete_fonts'
import type { SeenPage } from './word/page_content'
import { readPages } from './word/read_pages'
import { nameActualTexts } from './word/texts/actual_texts'
import { originReader } from './word/texts/origins'
import { writeWord } from './word/write_word'

/** A Word document of a PDF's paragraphs, tables and pictures. What else is drawn is left out. */
export async function pdfToWord({ file, remark }: Given): Promise<Uint8Array> {
  const document = await openPdf(file)
  // The reader would take a second to decode each photo: it sees empty ones, and theirs go into the result as they are.
  const photos = new Map<string, Photo>()
  for (const photo of photosOf(document)) {
    const { ref, stream } = photo
    if (stream.dict.has(PDFName.of('SMask')) || !canOpen(photo)) continue
    photos.set(`${ref.objectNumber}R${ref.generationNumber || ''}`, photo)
    const empty = {
      Type: 'XObject',
      Subtype: 'Image',
      Width: 200,
      Height: 1,
      BitsPerComponent: 8,
      ColorSpace: 'DeviceGray',
    }
    document.context.assign(ref, document.context.stream(new Uint8Array(200), empty))
  }
  if (unpacksToTooMuch(document)) throw tooMuch(file.name)
  completeFonts(document)
  nameActualTexts(document)
  drawAnnotations(document)
  const pages = await readPages(await savePdf(document), photos, originReader(document)).catch((error) => {
    throw error instanceof RangeError ? tooMuch(file.name) : damaged(file.name)
  })
  if (pages.every(({ isDamaged }) => isDamaged)) throw damaged(file.name)
  return writeWord(withRemarks(pages, remark))
}

/** Says what the document lacks. Drawings that fonts hold, such as icons, are left out. */
function withRemarks(pages: readonly SeenPage[], remark: Given['remark']): readonly SeenPage[] {
  const text = pages.flatMap(({ words }) => words.map((part) => part.text)).join('')
  const count = (character: string) => text.split(character).length - 1
  const [unknown, drawings, all] = [count(unknownCharacter), count(drawing), text.replace(/\s/g, '').length]
  if (all === drawings && pages.every(({ pictures }) => pictures.length === 0)) {
    throw new FormatError('这份 PDF 里没有文字和图片，无法转换为 Word 文档')
  }
  if (unknown > 20 && unknown > all / 2) {
    throw new FormatError('这份 PDF 的字体没有注明各是什么字，无法转换为文字，请先做文字识别（OCR）')
  }
  const drawn = pages.filter(({ hasDrawing }) => hasDrawing).length
  if (drawn > 0) remark(`有 ${drawn} 页的图形（如曲线图、标志）无法转换，已略去。`)
  const scans = pages.filter(({ isScan }) => isScan).length
  if (scans > 0) remark(`有 ${scans} 页是扫描件，只保留了其中识别出的文字，请对照原文校对。`)
  const lost = pages.flatMap(({ isDamaged }, at) => (isDamaged ? [at + 1] : []))
  if (lost.length > 0) remark(`第 ${lost.join('、')} 页已损坏，读不出内容。`)
  if (all === drawings) {
    const isDrawing = pages.every(({ pictures }) => pictures.every(({ isDrawn }) => isDrawn))
    remark(
      isDrawing
        ? '这份 PDF 是一幅图形（如图表、地图），已整幅转换为图片，图中的文字不能修改。'
        : '这份 PDF 只有图片，没有文字。要得到可编辑的文字，请先做文字识别（OCR）。',
    )
  }
  if (unknown > 0) remark(`有 ${unknown} 个字符的字体没有注明是什么字，已写成「${unknownCharacter}」，请对照原文改正。`)
  const watermarks = pages.flatMap(({ watermarks = [] }) => watermarks.map(({ text }) => text.trim()))
  const others = new Set(watermarks).size > 1 ? '等' : ''
  const places = watermarks.length > 1 ? `（共 ${watermarks.length} 处）` : ''
  if (watermarks.length > 0) remark(`与正文重叠的水印「${watermarks[0]}」${others}已略去${places}。`)
  if (drawings === 0) return pages
  remark(`有 ${drawings} 个图形符号（如图标、音符）没有对应的文字，已略去。`)
  return pages.map((page) => ({
    ...page,
    words: page.words.map((part) => ({ ...part, text: part.text.replaceAll(drawing, '') })),
  }))
}
