import { findPicturePart } from '@/core/pictures/picture_parts'

/** A PNG's word for the usual colours of screens. */
const usual = Uint8Array.of(0, 0, 0, 1, 0x73, 0x52, 0x47, 0x42, 0, 0xae, 0xce, 0x1c, 0xe9)

/**
 * Many programs describe these colours by rounded numbers instead. Browsers take them at their word and would read the
 * #D62828 of a logo as #D72323.
 */
export async function withUsualColours(file: Blob): Promise<Blob> {
  const head = new Uint8Array(await file.slice(0, 4096).arrayBuffer())
  if (head[0] !== 0x89) return file
  const numbersOf = (name: string) => {
    const part = findPicturePart(head, name)
    return part && part.end <= head.length ? { ...part, view: new DataView(head.buffer, part.at + 8) } : undefined
  }
  const gamma = numbersOf('gAMA')
  const isDescribed = ['sRGB', 'iCCP', 'cICP'].some((name) => findPicturePart(head, name))
  if (!gamma || isDescribed || Math.round(gamma.view.getUint32(0) / 100) !== 455) return file
  // The green of other kinds of screens is greener.
  const green = numbersOf('cHRM')?.view.getUint32(16) ?? 30_000
  if (Math.abs(green - 30_000) > 500) return file
  return new Blob([file.slice(0, gamma.at), usual, file.slice(gamma.end)])
}
