const remainders = Int32Array.from({ length: 256 }, (_, byte) => {
  for (let bit = 0; bit < 8; bit++) byte = (byte >>> 1) ^ (byte & 1 ? 0xedb88320 : 0)
  return byte
})

/** The checksum of ZIP and PNG. It goes on from that of the bytes before. */
export function crc32(bytes: Uint8Array, before = 0): number {
  let sum = ~before
  for (let at = 0; at < bytes.length; at++) {
    sum = (sum >>> 8) ^ (remainders[(sum ^ (bytes[at] as number)) & 255] as number)
  }
  return ~sum >>> 0
}
