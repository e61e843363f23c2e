/**
 * Codes have at most 12 bits; two are left over, as other programs do it. Some have bent the pixels so that they repeat from
 * where the codes begin anew: elsewhere their files would grow.
 */
const mostCodes = 4094

/**
 * Packs the pixels of a GIF's picture, which are places in a palette of `2 ** bits` colours: what was there before is told by
 * a code. `likes` are the places that may stand for each place, the closest first: where a repetition would end, one of them
 * lets it go on. `pixels` holds then what the file shows.
 */
export function packPixels(pixels: Uint8Array, bits: number, likes?: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const clear = 1 << bits
  /** The code for what a code and one more pixel say. */
  const after = new Uint16Array(mostCodes << 8)
  const used = new Int32Array(mostCodes)
  /** Whether anything is known to come after a code. */
  const goesOn = new Uint8Array(mostCodes)
  const out = blockWriter(bits, pixels.length)
  let size = bits + 1
  let next = clear + 2

  const begin = () => {
    out.write(clear, size)
    for (let code = clear + 2; code < next; code++) after[used[code] as number] = 0
    goesOn.fill(0)
    size = bits + 1
    next = clear + 2
  }

  begin()
  let code = pixels[0] as number
  for (let at = 1; at < pixels.length; at++) {
    let pixel = pixels[at] as number
    if (likes && goesOn[code] && !after[(code << 8) | pixel]) {
      for (const like of likes[pixel] as Uint8Array) {
        if (!after[(code << 8) | like]) continue
        pixels[at] = pixel = like
        break
      }
    }
    const key = (code << 8) | pixel
    const known = after[key] as number
    if (known) {
      code = known
      continue
    }
    out.write(code, size)
    goesOn[code] = 1
    code = pixel
    if (next === 1 << size) size++
    used[next] = key
    after[key] = next++
    if (next === mostCodes) begin()
  }
  out.write(code, size)
  out.write(clear + 1, size)
  return out.end()
}

const longestBlock = 255

/** Codes follow each other without gaps, in blocks that tell their length. */
function blockWriter(bits: number, pixels: number) {
  // Noise needs a code of 12 bits for each pixel.
  const bytes = new Uint8Array(Math.ceil(1.52 * pixels) + 1000)
  bytes[0] = bits
  let block = 1
  let at = 2
  let waiting = 0
  let count = 0
  const put = (byte: number) => {
    if (at - block > longestBlock) {
      bytes[block] = longestBlock
      block = at++
    }
    bytes[at++] = byte
  }
  return {
    write(code: number, size: number): void {
      waiting |= code << count
      count += size
      for (; count >= 8; count -= 8) {
        put(waiting & 255)
        waiting >>>= 8
      }
    },
    end(): Uint8Array<ArrayBuffer> {
      if (count > 0) put(waiting & 255)
      bytes[block] = at - block - 1
      // An empty block ends the picture.
      return bytes.slice(0, at + 1)
    },
  }
}
