/** Puts a long text together. */
interface TextBuilder {
  /** Adds a text, or the part of it from `from` to `to`. */
  add(text: string, from?: number, to?: number): void
  toString(): string
}

/** Writes one document, token by token: compact, or with line breaks and `indent` blanks a level. */
export class JsonWriter {
  readonly #output: TextBuilder
  readonly #indent: number
  /** What stands between two members, for each level. */
  readonly #separators: string[] = []
  /** Of each open bracket, whether it is a list's. */
  readonly #open: boolean[] = []
  #isFirst = true

  constructor(indent: number, output: TextBuilder) {
    this.#indent = indent
    this.#output = output
  }

  begin(isList: boolean): void {
    this.#beginValue()
    this.#output.add(isList ? '[' : '{')
    this.#open.push(isList)
    this.#isFirst = true
  }

  end(): void {
    const isList = this.#open.pop()
    if (!this.#isFirst) this.#separate(false)
    this.#output.add(isList ? ']' : '}')
    this.#isFirst = false
  }

  /** A member's name with its quotation marks. */
  key(name: string): void {
    this.#beginMember()
    this.#output.add(name)
    this.#output.add(this.#indent ? ': ' : ':')
  }

  /** A string, a number or a word as it is written, which may be a part of a text. */
  scalar(text: string, from?: number, to?: number): void {
    this.#beginValue()
    this.#output.add(text, from, to)
  }

  toString(): string {
    return this.#output.toString()
  }

  #beginValue(): void {
    if (this.#open[this.#open.length - 1]) this.#beginMember()
  }

  #beginMember(): void {
    this.#separate(!this.#isFirst)
    this.#isFirst = false
  }

  #separate(withComma: boolean): void {
    const level = this.#open.length
    this.#separators[level] ??= this.#indent ? `,\n${' '.repeat(level * this.#indent)}` : ','
    this.#output.add(this.#separators[level], withComma ? 0 : 1)
  }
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
