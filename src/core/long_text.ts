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
