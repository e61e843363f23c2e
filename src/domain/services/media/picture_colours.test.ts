import { expect, test } from 'vitest'
import { colourMatrix, type PictureColours, planeTables } from './picture_colours'

type Three = readonly [number, number, number]

/** A colour as videos hold it, by ITU-R BT.709, and back. */
const toPlanes = ([r, g, b]: Three): Three => {
  const light = 0.2126 * r + 0.7152 * g + 0.0722 * b
  return [16 + 219 * light, 128 + (224 * (b - light)) / 1.8556, 128 + (224 * (r - light)) / 1.5748]
}
const fromPlanes = ([y, u, v]: Three) => {
  const [light, blue, red] = [(y - 16) / 219, (u - 128) / 224, (v - 128) / 224]
  return [light + 1.5748 * red, light - 0.1873 * blue - 0.4681 * red, light + 1.8556 * blue]
}

test.each<PictureColours>([
  { brightness: -0.15, contrast: 1.2, saturation: 0.9 },
  { brightness: 0.1, contrast: 0.9, saturation: 0.8 },
  { brightness: 0, contrast: 1, saturation: 0 },
])('the preview has the colours of the recoloured video: %o', (colours) => {
  const colour: Three = [0.6, 0.4, 0.5]
  const [light, colourTable] = planeTables(colours)
  const [y, u, v] = toPlanes(colour).map(Math.round)
  const changed = (table: Uint8ClampedArray | undefined, value = 0) => table?.[value] ?? 0
  const video = fromPlanes([changed(light, y), changed(colourTable, u), changed(colourTable, v)])
  const matrix = colourMatrix(colours)
  for (const [at, share] of video.entries()) {
    const [r = 0, g = 0, b = 0, , added = 0] = matrix.slice(5 * at)
    expect(r * colour[0] + g * colour[1] + b * colour[2] + added).toBeCloseTo(share, 1.7)
  }
})
