import { isWithin } from '../boxes'
import { boxOfPicture } from '../drawings/document_picture'
import type { Remain } from '../drawings/remains'
import { type Table, withInner } from '../tables/table'
import { boxOfWords, type Words } from '../words'

/** Pale texts stand on dark grounds. Where Word doesn't get these, they are black. */
export function withReadableColours(
  all: readonly Words[],
  { tables = [], remains = [] }: { readonly tables?: readonly Table[]; readonly remains?: readonly Remain[] },
  around?: string,
): Words[] {
  const grounds = new Map(
    withInner(tables).flatMap(({ looks }) => [...looks].map(([cell, { ground }]) => [cell, ground] as const)),
  )
  // Characters to trace are pale.
  const traced = new Set(tables.flatMap(({ cells, cross }) => (cross ? cells : [])))
  return all.map((words) => {
    if (words.cell && traced.has(words.cell)) return words
    const ground = (!words.isMarked && words.cell && grounds.get(words.cell)) || words.ground || around
    const contrast = words.colour && Math.abs(lightOf(words.colour) - (ground ? lightOf(ground) : 1))
    const isReadable = contrast && contrast > (ground ? 0.2 : leastContrast)
    const isOnBox = (remain: Remain) =>
      isPaleOn(words, remain.colour) && isWithin(boxOfWords(words), boxOfPicture(remain), 1)
    return isReadable || remains.some(isOnBox) ? words : { ...words, colour: undefined }
  })
}

/** On white: pale grey and gold have more, yellow has less. */
const leastContrast = 0.3

/** Whether words can be read on a dark ground only. */
export function isPaleOn({ colour }: Words, ground: string): boolean {
  return colour !== undefined && lightOf(colour) - lightOf(ground) > 0.2
}

/** From 0 for black to 1 for white. */
export function lightOf(colour: string): number {
  const [red = 0, green = 0, blue = 0] = [0, 2, 4].map(
    (at) => (Number.parseInt(colour.slice(at, at + 2), 16) / 255) ** 2.2,
  )
  return 0.21 * red + 0.72 * green + 0.07 * blue
}
