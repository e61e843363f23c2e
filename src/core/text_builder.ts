import { isPlainObject } from './plain_object'

/** Puts a long text together. */
export interface TextBuilder {
  /** Adds a text, or the part of it from `from` to `to`. */
  add(text: string, from?: number, to?: number): void
  toString(): string
}

/** The quickest for texts that are there already. */
export class JoinedText implements TextBuilder {
  readonly #joined: string[] = []
  #pieces: string[] = []

  add(text: string, from = 0, to = text.length): void {
    const isWhole = to - from === text.length
    // Joined early, the pieces needn't be moved about in memory.
    if (this.#pieces.push(isWhole ? text : text.slice(from, to)) < 4000) return
    this.#joined.push(this.#pieces.join(''))
    this.#pieces = []
  }

  toString(): string {
    return [...this.#joined, ...this.#pieces].join('')
  }
}

const unitsInPiece = 50_000

/**
 * The quickest for parts of a long text, which are copied without making a text of each. An operation of a service gives
 * it back as it is, alone or as `text` in a record: its pieces leave the worker uncopied, and the caller gets a text.
 */
export class CopiedText implements TextBuilder {
  readonly #full: Uint16Array[] = []
  #units = new Uint16Array(unitsInPiece)
  #length = 0

  add(text: string, from = 0, to = text.length): void {
    let units = this.#units
    let length = this.#length
    for (let at = from; at < to; ) {
      const end = Math.min(to, at + unitsInPiece - length)
      while (at < end) units[length++] = text.charCodeAt(at++)
      if (length < unitsInPiece) break
      this.#full.push(units)
      units = new Uint16Array(unitsInPiece)
      length = 0
    }
    this.#units = units
    this.#length = length
  }

  /** In UTF-16. */
  get pieces(): readonly Uint16Array[] {
    return [...this.#full, this.#units.subarray(0, this.#length)]
  }

  toString(): string {
    return this.pieces.map(unitDecoder()).join('')
  }
}

/** Reads one piece after the other. Halves of emoji that stand alone are lost; JSON has them as escapes. */
export function unitDecoder(): (piece: Uint16Array) => string {
  const decoder = new TextDecoder('utf-16le', { ignoreBOM: true })
  return (piece) => decoder.decode(piece, { stream: true })
}

/** Changes the text that an operation has put together, wherever it stands in the result. */
export function changeText(result: unknown, change: (text: CopiedText) => unknown): unknown {
  if (result instanceof CopiedText) return change(result)
  const isFound = isPlainObject(result) && result.text instanceof CopiedText
  return isFound ? { ...result, text: change(result.text as CopiedText) } : result
}
