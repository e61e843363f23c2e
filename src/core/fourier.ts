/** Square fields of complex numbers, and their spectra. */
export interface Fourier {
  /** In place, without scaling. What was a row becomes a column. */
  transform(real: Float32Array, imaginary: Float32Array): void
}

/**
 * The fast Fourier transform of fields of `size` by `size`, a power of 2. Two transforms give every number times
 * size², with rows and columns as they were and both counted backwards from 0; so the same call goes there and back.
 */
export function fourier(size: number): Fourier {
  const bits = Math.log2(size)
  const cosines = Float32Array.from({ length: size / 2 }, (_, at) => Math.cos((2 * Math.PI * at) / size))
  const sines = Float32Array.from({ length: size / 2 }, (_, at) => -Math.sin((2 * Math.PI * at) / size))
  const mirrored = Array.from({ length: size }, (_, at) => {
    let result = 0
    for (let bit = 0; bit < bits; bit++) if (at & (1 << bit)) result |= 1 << (bits - 1 - bit)
    return result
  })

  /** All columns at once: whole rows are added to one another, which processors do quickest. */
  const columns = (real: Float32Array, imaginary: Float32Array) => {
    for (const [row, other] of mirrored.entries())
      if (row < other) swapRows(real, imaginary, row * size, other * size, size)
    for (let half = 1; half < size; half *= 2) {
      const step = size / (2 * half)
      for (let start = 0; start < size; start += 2 * half) {
        for (let at = 0; at < half; at++) {
          const c = cosines[at * step] as number
          const s = sines[at * step] as number
          let upper = (start + at) * size
          let lower = upper + half * size
          for (const end = upper + size; upper < end; upper++, lower++) {
            const a = real[lower] as number
            const b = imaginary[lower] as number
            const turnedReal = a * c - b * s
            const turnedImaginary = a * s + b * c
            const x = real[upper] as number
            const y = imaginary[upper] as number
            real[lower] = x - turnedReal
            imaginary[lower] = y - turnedImaginary
            real[upper] = x + turnedReal
            imaginary[upper] = y + turnedImaginary
          }
        }
      }
    }
  }

  return {
    transform(real, imaginary) {
      columns(real, imaginary)
      transpose(real, size)
      transpose(imaginary, size)
      columns(real, imaginary)
    },
  }
}

function swapRows(real: Float32Array, imaginary: Float32Array, one: number, other: number, size: number): void {
  for (let at = 0; at < size; at++) {
    const a = real[one + at] as number
    const b = imaginary[one + at] as number
    real[one + at] = real[other + at] as number
    imaginary[one + at] = imaginary[other + at] as number
    real[other + at] = a
    imaginary[other + at] = b
  }
}

function transpose(field: Float32Array, size: number): void {
  for (let row = 0; row < size; row++) {
    for (let column = row + 1; column < size; column++) {
      const value = field[row * size + column] as number
      field[row * size + column] = field[column * size + row] as number
      field[column * size + row] = value
    }
  }
}
