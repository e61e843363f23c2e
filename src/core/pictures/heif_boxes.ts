/** HEIC and AVIF are boxes, which hold more boxes or data. */
export interface HeifBox {
  readonly kind: string
  readonly from: number
  readonly to: number
}

export function boxesIn(view: DataView, start: number, end: number): HeifBox[] {
  const boxes: HeifBox[] = []
  for (let at = start; at + 8 <= end; ) {
    // The last one may say nothing of its length.
    const length = view.getUint32(at) || end - at
    const kind = String.fromCharCode(...[4, 5, 6, 7].map((place) => view.getUint8(at + place)))
    boxes.push({ kind, from: at + 8, to: Math.min(end, at + length) })
    // One over four gigabytes holds no description.
    if (length < 8) break
    at += length
  }
  return boxes
}
