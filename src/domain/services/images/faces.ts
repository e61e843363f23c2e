import { type Box, crop, type Raster } from '@/core/pictures/raster'
import { pixelate } from './shapes'

/** In shares of the picture's sides. */
export interface FoundFace extends Box {
  /** 0 to 1. */
  readonly sureness: number
}

const part = 0.6

/** Where faces are looked for: in the whole picture, and in its corners, where small ones are large enough to be seen. */
export const faceViews: readonly Box[] = [
  { left: 0, top: 0, width: 1, height: 1 },
  ...[0, 1 - part].flatMap((top) => [0, 1 - part].map((left) => ({ left, top, width: part, height: part }))),
]

/**
 * What was found in a view, at its place in the picture. The corners are for small faces: one that fills a corner would
 * have been seen in the whole picture, and is none.
 */
export function facesInPicture(found: readonly FoundFace[], view: Box): FoundFace[] {
  const isWhole = view.width === 1
  return found
    .filter(({ width, height }) => isWhole || Math.max(width, height) < 0.5)
    .map((face) => ({
      left: view.left + face.left * view.width,
      top: view.top + face.top * view.height,
      width: face.width * view.width,
      height: face.height * view.height,
      sureness: face.sureness,
    }))
}

/** Each face once, although several views show it: the surest of the boxes that lie over one another. */
export function surestFaces(found: readonly FoundFace[]): FoundFace[] {
  const kept: FoundFace[] = []
  for (const face of found.toSorted((one, other) => other.sureness - one.sureness)) {
    if (!kept.some((surer) => sharedArea(face, surer) > 0.4 * Math.min(areaOf(face), areaOf(surer)))) kept.push(face)
  }
  return kept
}

const areaOf = ({ width, height }: Box) => width * height

function sharedArea(one: Box, other: Box): number {
  const width = Math.min(one.left + one.width, other.left + other.width) - Math.max(one.left, other.left)
  const height = Math.min(one.top + one.height, other.top + other.height) - Math.max(one.top, other.top)
  return Math.max(0, width) * Math.max(0, height)
}

export interface FaceCover {
  /** In shares of the picture's sides. */
  readonly faces: readonly Box[]
  /** Blocks across a face; a plain black cover without. */
  readonly blocks?: number
}

/** How far a cover reaches beyond its face on each side: hair and ears tell much. */
const margin = 0.15

export function coverFaces(picture: Raster, { faces, blocks }: FaceCover): Raster {
  const { width, height, data } = picture
  for (const face of faces) {
    const left = Math.max(0, Math.floor((face.left - margin * face.width) * width))
    const top = Math.max(0, Math.floor((face.top - margin * face.height) * height))
    const right = Math.min(width, Math.ceil((face.left + (1 + margin) * face.width) * width))
    const bottom = Math.min(height, Math.ceil((face.top + (1 + margin) * face.height) * height))
    if (right <= left || bottom <= top) continue
    const cover = crop(picture, { left, top, width: right - left, height: bottom - top })
    if (blocks) pixelate(cover, Math.max(2, Math.round((face.width * width) / blocks)))
    else new Uint32Array(cover.data.buffer).fill(opaqueBlack)
    for (let row = top; row < bottom; row++) {
      const from = 4 * (row - top) * cover.width
      data.set(cover.data.subarray(from, from + 4 * cover.width), 4 * (row * width + left))
    }
  }
  return picture
}

const [opaqueBlack = 0] = new Uint32Array(Uint8Array.of(0, 0, 0, 255).buffer)
