import { OPS } from '../../libraries/pdf_reader'

/** A path as the reader tells it: what is done with it, its steps, and the room that it takes. */
export type Path = readonly [use: number, points: readonly [Float32Array | null], bounds: Float32Array | null]

export const fills = new Set([OPS.fill, OPS.eoFill])
export const strokes = new Set([OPS.stroke, OPS.closeStroke])
/** They do both. */
export const fillsAndStrokes = new Set([OPS.fillStroke, OPS.eoFillStroke, OPS.closeFillStroke, OPS.closeEOFillStroke])

/** How many numbers follow each kind of step: to a start, a line, two kinds of curves, and back to the start. */
export const stepLengths = [2, 2, 6, 4, 0]
