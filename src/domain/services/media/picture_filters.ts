import type { Options } from './media_arguments'
import type { MediaSource } from './media_model'
import { standardColoursByTable } from './standard_colours'

export function fittedInto(size: string): string {
  return `scale=${size}:force_original_aspect_ratio=decrease,pad=${size}:(ow-iw)/2:(oh-ih)/2`
}

export function filters(source: MediaSource, ...chain: readonly string[]): string[] {
  return filterOf([...inSquares(source), ...inStandardColours(source), ...chain, ...evenSides(source)])
}

/** Films of discs and camcorders are stored narrower than they are shown. */
export function inSquares({ isStretched, width, height }: MediaSource): string[] {
  return isStretched ? [`scale=${width}:${height}`, 'setsar=1'] : []
}

/** One picture, with the width that is asked for where that is smaller. */
export function stillSteps(source: MediaSource, { integer }: Options): string[] {
  const width = integer('width', source.width, 1, source.width)
  const smaller = width < source.width ? [`scale=${width}:-2`] : []
  return [...inSquares(source), ...smaller, ...inStandardColours(source)]
}

export function filterOf(chain: readonly string[]): string[] {
  return chain.length > 0 ? ['-vf', chain.join(',')] : []
}

export function inStandardColours({ isHdr, transfer }: MediaSource): string[] {
  return isHdr && transfer ? [standardColoursByTable(transfer)] : []
}

/** The encoder takes pictures with even sides only. */
export function evenSides({ width, height }: MediaSource): string[] {
  return width % 2 || height % 2 ? ['scale=trunc(iw/2)*2:trunc(ih/2)*2'] : []
}
