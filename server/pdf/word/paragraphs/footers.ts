import type { Paragraph } from './paragraphs'

/**
 * Office programs write the footer of a page before its text, behind the header: here it comes last. Others write the
 * header behind the text: here it comes first.
 */
export function withFooterLast(all: readonly Paragraph[]): readonly Paragraph[] {
  const paragraphs = withHeaderFirst(all)
  for (let start = 0; start < 4; start++) {
    for (let end = start + 1; end < Math.min(start + 5, paragraphs.length); end++) {
      const [footer, text] = [paragraphs.slice(start, end), paragraphs.slice(end)]
      if (isBelow(footer, text)) return [...paragraphs.slice(0, start), ...text, ...footer]
    }
  }
  return paragraphs
}

function withHeaderFirst(paragraphs: readonly Paragraph[]): readonly Paragraph[] {
  const header = paragraphs.findIndex(
    (_, at) => at > 0 && at > paragraphs.length - 5 && isBelow(paragraphs.slice(0, at), paragraphs.slice(at, at + 1)),
  )
  const [first] = paragraphs.slice(header, header + 1)
  return header > 0 && first ? [first, ...withHeaderFirst(paragraphs.toSpliced(header, 1))] : paragraphs
}

/** The end of a long column also lies below the next one, which stands on its right. */
function isBelow(footer: readonly Paragraph[], text: readonly Paragraph[]): boolean {
  const [lower, upper] = [footer, text].map((part) => part.flatMap(({ lines }) => lines))
  const right = lower?.reduce((most, line) => Math.max(most, line.right), 0) ?? 0
  const top = lower?.reduce((least, line) => Math.min(least, line.y - line.size), Number.POSITIVE_INFINITY) ?? 0
  return upper?.every(({ y }) => y < top) === true && upper.some(({ left }) => left < right)
}
