import { FormatError } from '@/core/errors'
import { escapeMarkup } from '@/core/markup'
import { trim } from '@/core/text'
import { type BarcodeFormat, type BarcodeSymbol, type BarcodeText, encodeBarcode } from './barcode_symbols'

/** A barcode as an SVG document of this size. */
export function generate(
  data: string,
  format: BarcodeFormat,
  width: number,
  height: number,
  drawText: boolean,
): string {
  const content = trim(data)
  if (content === '') throw new FormatError('请输入条形码内容')
  if (!(width >= 160 && width <= 1200 && height >= 60 && height <= 500)) {
    throw new FormatError('宽度需在 160–1200，高度需在 60–500')
  }
  return draw(encodeBarcode(content, format), width, height, drawText)
}

function draw(symbol: BarcodeSymbol, width: number, height: number, drawText: boolean): string {
  const { widths, guards = [], margins = [], texts } = symbol
  const modules = [...widths].reduce((sum, width) => sum + Number(width), 0)
  const fontSize = drawText ? fontSizeFor(symbol, modules, width, height) : 0.2 * height
  const marginsWidth = drawText ? margins.length * fontSize : 0
  const module = (width - marginsWidth) / modules
  const left = drawText && margins.includes('left') ? fontSize : 0
  const barHeight = drawText ? height - fontSize - 0.05 * height : height
  const guardHeight = drawText ? height - fontSize / 2 : height

  let bars = ''
  let at = 0
  for (const [place, digit] of [...widths].entries()) {
    const isGuard = guards.some(([from, to]) => at >= from && at < to)
    if (place % 2 === 0)
      bars += rectangle(left + at * module, Number(digit) * module, isGuard ? guardHeight : barHeight)
    at += Number(digit)
  }

  const baseline = numeral(height - 0.25 * fontSize)
  const place = ({ beside, from, to }: BarcodeText): readonly [anchor: string, x: number] => {
    if (beside === 'left') return ['end', left - module]
    if (beside === 'right') return ['start', left + (modules + 1) * module]
    return ['middle', left + ((from + to) / 2) * module]
  }
  const pieces = drawText
    ? texts.map((piece) => {
        const [anchor, x] = place(piece)
        return `<tspan style="text-anchor: ${anchor}" x="${numeral(x)}" y="${baseline}">${escapeMarkup(piece.text)}</tspan>`
      })
    : []
  const font = `fill: #000000; font-family: monospace; font-size: ${numeral(fontSize)}px`
  return [
    `<svg viewBox="${[0, 0, width, height].map(numeral).join(' ')}" xmlns="http://www.w3.org/2000/svg">`,
    `<path d="${bars}" style="fill: #000000"/>`,
    `<text style="${font}" x="${numeral(0)}" y="${numeral(0)}">${pieces.join('')}</text></svg>`,
  ].join('')
}

/** A fifth of the height, or less where the text would be cut off or run into its neighbour. */
function fontSizeFor({ texts, margins = [] }: BarcodeSymbol, modules: number, width: number, height: number): number {
  const rooms = texts
    .filter(({ text, beside }) => text && !beside)
    .map(({ text, from, to }) => {
      const share = (to - from) / modules
      // A letter takes 0.6 of the size, the gap behind it included.
      return (width * share) / (0.6 * text.length - 0.1 + margins.length * share)
    })
  return Math.min(0.2 * height, ...rooms)
}

function rectangle(x: number, width: number, height: number): string {
  const [w, h] = [numeral(width), numeral(height)]
  return `M${numeral(x)} ${numeral(0)}h${w}v${h}h-${w}z`
}

function numeral(value: number): string {
  return value.toFixed(5)
}
