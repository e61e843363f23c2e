import { readSound } from './read_sound'

/** A short sound that answers a touch at once, as often as one likes. */
export class StruckSound {
  readonly #context = new AudioContext({ latencyHint: 'interactive' })
  #buffer?: AudioBuffer

  constructor(url: string) {
    // Who can't load it does without.
    readSound(this.#context, url).then(
      (buffer) => {
        this.#buffer = buffer
      },
      () => {},
    )
  }

  /** Browsers let it be heard only once this has been called right after a tap. */
  prepare(): void {
    this.#context.resume().catch(() => {})
  }

  strike(): void {
    this.prepare()
    if (!this.#buffer) return
    const source = new AudioBufferSourceNode(this.#context, { buffer: this.#buffer })
    source.connect(this.#context.destination)
    source.start()
  }

  close(): void {
    this.#context.close()
  }
}
