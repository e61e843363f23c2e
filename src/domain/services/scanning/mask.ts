/** One byte for each pixel of a small grey picture. */
export interface Grid {
  readonly width: number
  readonly height: number
  readonly data: Uint8Array
}

/** Takes away specks and thin bridges: what is left has held a square of 3 × 3. */
export function opened(mask: Grid): Grid {
  // Places beyond the border change nothing.
  return spread(spread(mask, 0), 1)
}

/** Gives a pixel the value where any pixel of the square around it has it. */
function spread(mask: Grid, value: 0 | 1): Grid {
  return alongLines(alongLines(mask, value, 1, mask.width), value, mask.width, mask.height)
}

/** The same for the pixel before and after on its row (step 1) or column (step: the width). */
function alongLines({ width, height, data }: Grid, value: 0 | 1, step: number, length: number): Grid {
  const result = data.slice()
  for (let at = 0; at < data.length; at++) {
    if (data[at] !== value) continue
    const place = step === 1 ? at % width : Math.floor(at / width)
    if (place > 0) result[at - step] = value
    if (place < length - 1) result[at + step] = value
  }
  return { width, height, data: result }
}

/** The largest connected part of a mask, as places from the top left; the first one where two are as large. */
export function largestPart({ width, data }: Grid): Int32Array {
  const labels = new Int32Array(data.length)
  const stack = new Int32Array(data.length)
  let largest = { label: 0, size: 0 }
  let label = 0
  for (let start = 0; start < data.length; start++) {
    if (!data[start] || labels[start]) continue
    label++
    let size = 0
    let waiting = 0
    const take = (at: number) => {
      if (!data[at] || labels[at]) return
      labels[at] = label
      stack[waiting++] = at
    }
    take(start)
    while (waiting > 0) {
      const at = stack[--waiting] as number
      size++
      const column = at % width
      if (column > 0) take(at - 1)
      if (column < width - 1) take(at + 1)
      if (at >= width) take(at - width)
      if (at < data.length - width) take(at + width)
    }
    if (size > largest.size) largest = { label, size }
  }
  const places = new Int32Array(largest.size)
  let count = 0
  for (let at = 0; at < labels.length && count < places.length; at++) {
    if (labels[at] === largest.label) places[count++] = at
  }
  return places
}
