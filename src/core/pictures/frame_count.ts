import { picturePartsOf } from './picture_parts'

/** How many pictures a PNG or WebP holds: one, unless it is an animation. */
export function frameCount(bytes: Uint8Array): number {
  let frames = 0
  for (const { name, at } of picturePartsOf(bytes)) {
    if (name === 'acTL') return new DataView(bytes.buffer, bytes.byteOffset).getUint32(at + 8)
    if (name === 'IDAT') return 1
    if (name === 'ANMF') frames++
  }
  return Math.max(1, frames)
}
