import { trim } from '@/core/text'

/** The rows of which one text is what is sought; when there are none, those in which it stands. Case makes no difference. */
export function findRows<Row>(
  rows: readonly Row[],
  query: string,
  textsOf: (row: Row) => readonly string[],
): readonly Row[] {
  const sought = trim(query).toLowerCase()
  const matching = (fits: (text: string) => boolean) =>
    rows.filter((row) => textsOf(row).some((text) => fits(text.toLowerCase())))
  const exact = matching((text) => text === sought)
  return exact.length > 0 ? exact : matching((text) => text.includes(sought))
}
