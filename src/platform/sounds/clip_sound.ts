import { ports } from '@/core/ports'

/** The one player of a page, for clips that are already here. */
export class ClipSound {
  readonly #player = new Audio()
  #clip?: Blob
  #address = ''

  /** Called when a clip has ended or was paused, also by a call or the lock screen. */
  onRest?: (hasEnded: boolean) => void

  constructor() {
    this.#player.onpause = () => {
      if (this.#clip && this.#player.paused) this.onRest?.(this.#player.ended)
    }
  }

  /** A clip that was paused goes on where it was. */
  async play(clip: Blob): Promise<void> {
    if (clip !== this.#clip) this.#load(clip)
    try {
      await this.#player.play()
    } catch (error) {
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
      if (!isRefused) throw new Error('这段声音无法播放，请换一个')
      // Signing in has used up the tap.
      if (!(await ports.askForTap())) throw new Error('浏览器要在点按后才能播放')
      await this.#player.play()
    }
  }

  pause(): void {
    this.#player.pause()
  }

  /**
   * Ends the sound and gives its memory back. Phones let only a player sound later that was loaded right after a tap: this
   * does that too, so call it before a clip is fetched.
   */
  stop(): void {
    this.#clip = undefined
    this.#player.pause()
    this.#player.removeAttribute('src')
    this.#player.load()
    URL.revokeObjectURL(this.#address)
  }

  #load(clip: Blob): void {
    this.stop()
    this.#clip = clip
    this.#address = URL.createObjectURL(clip)
    this.#player.src = this.#address
  }
}
