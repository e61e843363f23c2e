const side = 512

/** The part of a picture that is left in view: a square in its middle, the smaller the larger the zoom. */
export function squareInMiddle(width: number, height: number, zoom: number) {
  const size = Math.trunc(Math.min(width, height) / zoom)
  return { left: Math.trunc((width - size) / 2), top: Math.trunc((height - size) / 2), size }
}

/** Cuts the square out and gives it as a JPEG of 512 by 512 pixels. */
export async function cropAvatar(picture: ImageBitmap, zoom: number): Promise<Uint8Array<ArrayBuffer>> {
  const canvas = new OffscreenCanvas(side, side)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('this browser has no canvas to spare')
  // Transparent parts would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, side, side)
  context.imageSmoothingQuality = 'high'
  const { left, top, size } = squareInMiddle(picture.width, picture.height, zoom)
  context.drawImage(picture, left, top, size, size, 0, 0, side, side)
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
  return new Uint8Array(await jpeg.arrayBuffer())
}
