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

const decoder = new TextDecoder('utf-16le', { ignoreBOM: true })

/** The quickest for parts of a long text, which are copied without making a text of each. */
export class CopiedText implements TextBuilder {
  #units: Uint16Array
  #length = 0

  constructor(expectedLength: number) {
    this.#units = new Uint16Array(expectedLength + 256)
  }

  add(text: string, from = 0, to = text.length): void {
    let length = this.#length
    if (length + to - from > this.#units.length) {
      const units = new Uint16Array((length + to - from) * 2)
      units.set(this.#units)
      this.#units = units
    }
    const units = this.#units
    for (let at = from; at < to; at++) units[length++] = text.charCodeAt(at)
    this.#length = length
  }

  /** Halves of emoji that stand alone would be lost; JSON has them as escapes. */
  toString(): string {
    return decoder.decode(this.#units.subarray(0, this.#length))
  }
}
