interface Fit {
  text: string
  /** The width that the text may take. */
  width: number
  baseSize: number
  minFontSize: number
  maxLines: number
  /** The width of a text at the base size, on one line. */
  measure: (text: string) => number
}

/** The largest font size, not above `baseSize`, at which the text stays within its width and lines. */
export function fittedFontSize(fit: Fit): number {
  const { text, width, baseSize, minFontSize, maxLines, measure } = fit
  if (!text || !(width > 0 && width < Number.POSITIVE_INFINITY)) return baseSize

  // Widths grow with the size, so the text is measured once and not at every size that is tried.
  const natural = measure(text)
  if (natural <= width) return baseSize
  const onOneLine = roundToTenth(((baseSize * width) / natural) * 0.99)
  // A little smaller reads better than a word torn in two.
  if (maxLines < 2 || onOneLine >= baseSize * 0.8) return Math.max(minFontSize, onOneLine)

  const fits = (size: number) => lineCount(text, (width * baseSize) / size, measure) <= maxLines
  if (fits(baseSize)) return baseSize
  let [low, high] = [minFontSize, baseSize]
  for (let halving = 0; halving < 7; halving++) {
    const middle = (low + high) / 2
    if (fits(middle)) low = middle
    else high = middle
  }
  // Never up: a text that fills its lines would need one more.
  return Math.floor(low * 10) / 10
}

/** Words stay whole, Han characters break anywhere but before closing marks. */
const unbreakable = /[^\s\u2e80-\uffff]+|[\u2e80-\uffff][、，。！？：；）」』》〉】…]*/gu

function lineCount(text: string, width: number, measure: (text: string) => number): number {
  let lines = 0
  for (const paragraph of text.split('\n')) {
    lines++
    let start = 0
    for (const { index, 0: piece } of paragraph.matchAll(unbreakable)) {
      if (measure(piece) > width) return Number.POSITIVE_INFINITY
      if (index === start || measure(paragraph.slice(start, index + piece.length)) <= width) continue
      lines++
      start = index
    }
  }
  return lines
}

function roundToTenth(size: number): number {
  return Math.round(size * 10) / 10
}
