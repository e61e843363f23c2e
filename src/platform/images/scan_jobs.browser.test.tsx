import { expect, test } from 'vitest'
import { readImageSize } from '@/core/pictures/image_size'
import { distance } from '@/domain/services/scanning/scan_quad'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { canvasOf } from './canvas'

const corners = [
  [320, 90],
  [760, 130],
  [800, 690],
  [230, 640],
] as const

/** A white sheet with a red stamp on a brown table. */
async function photo(): Promise<Blob> {
  const { canvas, context } = canvasOf(1000, 750)
  context.fillStyle = '#4a3220'
  context.fillRect(0, 0, 1000, 750)
  context.fillStyle = '#e8e6e0'
  context.beginPath()
  for (const [x, y] of corners) context.lineTo(x, y)
  context.fill()
  context.fillStyle = '#d01010'
  for (let x = 400; x < 600; x += 2) context.fillRect(x, 300, 1, 100)
  return canvas.convertToBlob({ type: 'image/png' })
}

test('a photo becomes a straight page, a JPEG that keeps fine colours', async () => {
  const file = await photo()
  const { quad, full } = await scanService.run('openScanPhoto', [file])
  expect(full).toEqual({ width: 1000, height: 750 })
  for (const [at, corner] of quad.entries()) {
    const [x = 0, y = 0] = corners[at] ?? []
    expect(distance(corner, { x: x / 1000, y: y / 750 })).toBeLessThan(0.01)
  }
  const { jpeg, width, height } = await scanService.run('makeScan', [
    file,
    { quad, filter: 'enhancedColor', maxSide: 2200 },
  ])
  const bytes = new Uint8Array(await jpeg.arrayBuffer())
  expect(readImageSize(bytes)).toEqual({ width, height })
  expect(Math.abs(width - 572)).toBeLessThan(12)
  // The sampling of the first colour component stands behind the frame's size: 1 × 1 is the full detail.
  const frame = bytes.findIndex((byte, at) => byte === 0xff && bytes[at + 1] === 0xc0)
  expect([...bytes.slice(frame + 9, frame + 12)]).toEqual([3, 1, 0x11])
})

test('what is no photo gets its sentence', async () => {
  await expect(scanService.run('openScanPhoto', [new Blob(['hello'])])).rejects.toThrow('请选择 JPG、PNG 或 WebP 照片')
})

test('a small photo becomes a page as it is, without the place where it was taken', async () => {
  const plain = await canvasOf(40, 30).canvas.convertToBlob({ type: 'image/jpeg' })
  const notes = new TextEncoder().encode('Exif\0\0 22.5 N')
  const head = Uint8Array.of(0xff, 0xe1, 0, 2 + notes.length)
  const { jpeg } = await scanService.run('makePage', [new Blob([plain.slice(0, 2), head, notes, plain.slice(2)])])
  expect(await jpeg.text()).toBe(await plain.text())
})
