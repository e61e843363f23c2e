import { boxesIn, type HeifBox } from './heif_boxes'

/** HEIC and AVIF hold boxes in boxes. They also describe previews and tiles: the picture itself is the largest. */
export function heifSize(view: DataView) {
  // Some boxes begin with four bytes of version and flags.
  const within = (boxes: readonly HeifBox[], kind: string, skipped = 0) =>
    boxes.filter((box) => box.kind === kind).flatMap(({ from, to }) => boxesIn(view, from + skipped, to))
  const details = within(within(within(boxesIn(view, 0, view.byteLength), 'meta', 4), 'iprp'), 'ipco')
  const sizes = details
    .filter(({ kind }) => kind === 'ispe')
    .map(({ from }) => ({ width: view.getUint32(from + 4), height: view.getUint32(from + 8) }))
    .sort((one, other) => other.width * other.height - one.width * one.height)
  const isTurned = details.some(({ kind, from }) => kind === 'irot' && view.getUint8(from) % 2 === 1)
  return sizes[0] && { ...sizes[0], ...(isTurned && { isTurned: true as const }) }
}
