import { searchable, trim } from '@/core/text'

/**
 * The rows of which one text is what is sought; when there are none, those in which it stands; and then those whose
 * Chinese name it shortens or adds to, such as "印尼" and "法国的首都". Case and width make no difference.
 */
export function findRows<Row>(
  rows: readonly Row[],
  query: string,
  textsOf: (row: Row) => readonly string[],
): readonly Row[] {
  const sought = searchable(trim(query))
  const fits = [
    (text: string) => text === sought,
    (text: string) => text.includes(sought),
    (text: string) => /^\p{Script=Han}{2}/u.test(text) && (sought.includes(text) || shortens(sought, text)),
  ]
  for (const fit of fits) {
    const found = rows.filter((row) => textsOf(row).some((text) => fit(searchable(text))))
    if (found.length > 0) return found
  }
  return []
}

/** Whether all its signs stand in the name, in their order. */
function shortens(short: string, name: string): boolean {
  let at = -1
  return [...short].every((sign) => {
    at = name.indexOf(sign, at + 1)
    return at >= 0
  })
}
