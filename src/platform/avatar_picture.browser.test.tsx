import { expect, test } from 'vitest'
import { cropAvatar, squareInMiddle } from './avatar_picture'

test.each([
  [1000, 600, 2, { left: 350, top: 150, size: 300 }],
  [601, 1000, 1, { left: 0, top: 199, size: 601 }],
])('of %i by %i at zoom %f', (width, height, zoom, square) => {
  expect(squareInMiddle(width, height, zoom)).toEqual(square)
})

test('the avatar is a square JPEG, white where the picture is transparent', async () => {
  const picture = new OffscreenCanvas(900, 300)
  picture.getContext('2d')?.fillRect(0, 0, 450, 300)
  const jpeg = await cropAvatar(picture.transferToImageBitmap(), 1)
  const avatar = await createImageBitmap(new Blob([jpeg], { type: 'image/jpeg' }))
  expect([avatar.width, avatar.height]).toEqual([512, 512])

  const context = new OffscreenCanvas(512, 512).getContext('2d')
  context?.drawImage(avatar, 0, 0)
  const lightness = (x: number) => context?.getImageData(x, 256, 1, 1).data[0]
  expect([lightness(10), lightness(500)]).toEqual([0, 255])
})
