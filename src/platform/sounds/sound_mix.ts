import { readSound } from './read_sound'

/** The files are a little longer than one turn of their loop: from anywhere in them, one turn later comes the same again. */
const begin = 0.1
const turn = 20
/** Sounds that come and go at once would crack. */
const fade = 0.05

/** Plays loops over each other without a gap, also while the screen is off. */
export class SoundMix {
  #context?: AudioContext
  #companion?: HTMLAudioElement
  readonly #volumes = new Map<string, GainNode>()

  /** Called when something else silences them all: an alarm, or the button on the lock screen. */
  onPause?: () => void

  constructor(
    private readonly title: string,
    private readonly silence: string,
  ) {}

  /** To be called right after a tap. Tells once it is loaded whether it is heard, for it may have been stopped before. */
  async play(url: string, volume: number): Promise<boolean> {
    this.#context ??= new AudioContext({ latencyHint: 'playback' })
    const context = this.#context
    const gain = new GainNode(context, { gain: 0 })
    gain.connect(context.destination)
    this.#volumes.set(url, gain)
    this.#accompany()
    try {
      const [buffer] = await Promise.all([readSound(context, url), context.resume()])
      if (this.#volumes.get(url) !== gain) return false
      // What one ear hears, the other heard half a turn ago: that makes the room wide.
      for (const [pan, offset] of [[-0.7, begin] as const, [0.7, begin + turn / 2] as const]) {
        const source = new AudioBufferSourceNode(context, {
          buffer,
          loop: true,
          loopStart: begin,
          loopEnd: begin + turn,
        })
        source.connect(new StereoPannerNode(context, { pan })).connect(gain)
        source.start(0, offset)
      }
      this.setVolume(url, volume)
      return true
    } catch (error) {
      if (this.#volumes.get(url) === gain) this.stop(url)
      throw error
    }
  }

  setVolume(url: string, volume: number): void {
    this.#volumes.get(url)?.gain.setTargetAtTime(volume, this.#context?.currentTime ?? 0, fade / 3)
  }

  stop(url: string): void {
    const gain = this.#volumes.get(url)
    this.setVolume(url, 0)
    this.#volumes.delete(url)
    setTimeout(() => {
      gain?.disconnect()
      if (this.#volumes.size === 0) this.#rest()
    }, fade * 2000)
  }

  close(): void {
    this.#volumes.clear()
    this.#rest()
    this.#context?.close()
    this.#context = undefined
  }

  /**
   * Phones silence a page when the screen goes off, unless it plays a file: so a silent one plays along. With it come the
   * system's own buttons.
   */
  #accompany(): void {
    if (this.#companion) return
    const companion = new Audio(this.silence)
    companion.loop = true
    companion.onpause = () => companion === this.#companion && this.onPause?.()
    this.#companion = companion
    if (navigator.mediaSession) navigator.mediaSession.metadata = new MediaMetadata({ title: this.title })
    // Without it the sounds are heard as long as the screen is on.
    companion.play().catch(() => {})
  }

  #rest(): void {
    const companion = this.#companion
    this.#companion = undefined
    companion?.pause()
    // Otherwise the system would go on offering to play it.
    companion?.removeAttribute('src')
    companion?.load()
    this.#context?.suspend()
  }
}
