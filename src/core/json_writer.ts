import type { TextBuilder } from './text_builder'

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
