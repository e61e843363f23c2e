/** By row and by column, so many times too large `transform` leaves each value; and eight times on top of it. */
export const scales = [1, 1.387039845, 1.306562965, 1.175875602, 1, 0.785694958, 0.5411961, 0.275899379]

/** The discrete cosine transform of 8 × 8 values in place: of the rows, then of the columns. */
export function transform(block: Float32Array): void {
  for (let row = 0; row < 64; row += 8) transformLine(block, row, 1)
  for (let column = 0; column < 8; column++) transformLine(block, column, 8)
}

/** After Arai, Agui and Nakajima: five multiplications for eight values. */
function transformLine(block: Float32Array, start: number, step: number): void {
  const [at1, at2, at3, at4] = [start + step, start + 2 * step, start + 3 * step, start + 4 * step]
  const [at5, at6, at7] = [start + 5 * step, start + 6 * step, start + 7 * step]
  const a = block[start] as number
  const b = block[at1] as number
  const c = block[at2] as number
  const d = block[at3] as number
  const e = block[at4] as number
  const f = block[at5] as number
  const g = block[at6] as number
  const h = block[at7] as number

  const outer = a + h + (d + e)
  const inner = b + g + (c + f)
  const apart = a + h - (d + e)
  const turned = (b + g - (c + f) + apart) * Math.SQRT1_2
  block[start] = outer + inner
  block[at4] = outer - inner
  block[at2] = apart + turned
  block[at6] = apart - turned

  const low = d - e + (c - f)
  const middle = (c - f + (b - g)) * Math.SQRT1_2
  const high = b - g + (a - h)
  const shared = (low - high) * 0.382683433
  const lower = 0.5411961 * low + shared
  const higher = 1.306562965 * high + shared
  const near = a - h + middle
  const far = a - h - middle
  block[at5] = far + lower
  block[at3] = far - lower
  block[at1] = near + higher
  block[at7] = near - higher
}
