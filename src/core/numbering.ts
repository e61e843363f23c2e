/** The numbers that a list has before its entries: "1. ", "2、", "3)" or a column of a sheet. Decimals are none. */
const number = /^(\d+)(?:\.(?!\d)|[、)）]|\t(?!\d))\s*/

/** The entries of a numbered list alone; the same lines unless each has its number, counted from 1. Empty ones don't count. */
export function withoutNumbering(lines: readonly string[]): readonly string[] {
  let count = 0
  const bare = lines.map((line) => {
    if (line === '') return line
    const [mark = '', place] = number.exec(line) ?? []
    return Number(place) === ++count ? line.slice(mark.length) : undefined
  })
  return count > 1 && bare.every((line) => line !== undefined) ? bare : lines
}
