import type { StoredSize } from './image_size'

interface Box {
  readonly kind: string
  readonly from: number
  readonly to: number
}

/** HEIC and AVIF hold boxes in boxes. They also describe previews and tiles: the picture itself is the largest. */
export function heifSize(view: DataView): StoredSize | undefined {
  // Some boxes begin with four bytes of version and flags.
  const within = (boxes: readonly Box[], kind: string, skipped = 0) =>
    boxes.filter((box) => box.kind === kind).flatMap(({ from, to }) => boxesIn(view, from + skipped, to))
  const details = within(within(within(boxesIn(view, 0, view.byteLength), 'meta', 4), 'iprp'), 'ipco')
  const sizes = details
    .filter(({ kind }) => kind === 'ispe')
    .map(({ from }) => ({ width: view.getUint32(from + 4), height: view.getUint32(from + 8) }))
    .sort((one, other) => other.width * other.height - one.width * one.height)
  const isTurned = details.some(({ kind, from }) => kind === 'irot' && view.getUint8(from) % 2 === 1)
  return sizes[0] && { ...sizes[0], ...(isTurned && { isTurned }) }
}

function boxesIn(view: DataView, start: number, end: number): Box[] {
  const boxes: Box[] = []
  for (let at = start; at + 8 <= end; ) {
    const length = view.getUint32(at)
    const kind = String.fromCharCode(...[4, 5, 6, 7].map((place) => view.getUint8(at + place)))
    boxes.push({ kind, from: at + 8, to: Math.min(end, at + length) })
    // A box without a length, or with one over four gigabytes, holds no description.
    if (length < 8) break
    at += length
  }
  return boxes
}
