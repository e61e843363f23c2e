/** How many pictures a PNG or WebP holds: one, unless it is an animation. */
export function frameCount(bytes: Uint8Array): number {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const isPng = bytes[0] === 0x89
  let frames = 0
  // Both are lists of named parts, which tell their length.
  for (let at = isPng ? 8 : 12; at + 12 <= bytes.length; ) {
    const name = String.fromCharCode(...bytes.subarray(isPng ? at + 4 : at, isPng ? at + 8 : at + 4))
    const length = isPng ? view.getUint32(at) : view.getUint32(at + 4, true)
    if (name === 'acTL') return view.getUint32(at + 8)
    if (name === 'IDAT') return 1
    if (name === 'ANMF') frames++
    at += isPng ? length + 12 : length + 8 + (length % 2)
  }
  return Math.max(1, frames)
}
