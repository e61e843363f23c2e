/** A text that is read piece by piece, so that nothing has to wait until the whole of it is put together. */
export class LongText {
  constructor(
    /** In UTF-16 units. */
    readonly length: number,
    readonly slice: (from: number, to: number) => string,
  ) {}

  toString(): string {
    return this.slice(0, this.length)
  }

  /** Ends at the first difference. */
  equals(text: string): boolean {
    if (text.length !== this.length) return false
    for (let from = 0; from < text.length; from += 50_000) {
      if (this.slice(from, from + 50_000) !== text.slice(from, from + 50_000)) return false
    }
    return true
  }
}

/** The text that was joined last and has not been taken apart yet. */
let joined: { readonly text: string; readonly pieces: readonly string[] } | undefined

/**
 * Puts a long text together without copying it. The first look into it copies the whole, which holds up the page for some
 * frames, so `takePieces` finds again what it was made of.
 */
export function joinPieces(pieces: readonly string[]): string {
  const text = pieces.reduce((text, piece) => text + piece, '')
  joined = { text, pieces }
  return text
}

/** The pieces of a text, which may end within a line break. */
export function takePieces(text: string): Iterable<string> {
  const pieces = joined?.text === text ? joined.pieces : cut(text)
  joined = undefined
  return pieces
}

function* cut(text: string): Generator<string> {
  const length = 100_000
  for (let from = 0; from < text.length; from += length) yield text.slice(from, from + length)
}
