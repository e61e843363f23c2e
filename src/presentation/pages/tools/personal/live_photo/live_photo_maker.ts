import { PrivateValue } from '@/application/private_value'
import { whenUserLeaves } from '@/application/when_user_leaves'
import { ChangeNotifier } from '@/core/change_notifier'
import { FormatError } from '@/core/errors'
import { ports } from '@/core/ports'
import { createLivePhotoJob, fetchLivePhotoJob, LivePhotoApiException } from '@/data/remote/live_photo_api'
import { saveLivePhoto } from '@/data/remote/live_photo_saver'
import { outcomeOf } from '@/domain/services/personal/live_photo/live_job_outcome'
import {
  isBusyStage,
  type LiveJobResult,
  type LiveJobSnapshot,
  type LiveMediaItem,
  type LivePhotoStage,
  type LiveSaveResult,
} from '@/domain/services/personal/live_photo/live_photo_models'
import { forService } from './read_live_media'

export interface LivePhotoState {
  readonly stage: LivePhotoStage
  readonly items: readonly LiveMediaItem[]
  /** The place of the item that is looked at. */
  readonly active: number
  /** How much is sent, and how much is made, from 0 to 1. */
  readonly uploaded: number
  readonly generated: number
  readonly error?: string
  readonly result?: LiveJobResult
}

const unmade = { uploaded: 0, generated: 0, error: undefined, result: undefined }
const nothing: LivePhotoState = { stage: 'idle', items: [], active: 0, ...unmade }
const pollMilliseconds = 1200
const patienceMilliseconds = 60_000

/** Of several servers the one that made it may be away so long. */
const longestAway = 24 * 3_600_000

interface UnsavedJob {
  readonly id: string
  readonly begun: number
}

const noJob: UnsavedJob = { id: '', begun: 0 }

/** The job whose live photo isn't saved yet: whoever comes back, even after a restart, finds it. */
const unsavedJob = new PrivateValue<UnsavedJob>('live_photo_job', {
  empty: noJob,
  decode(text) {
    const { id, begun }: Partial<UnsavedJob> = JSON.parse(text)
    if (typeof id !== 'string' || typeof begun !== 'number') throw new TypeError('no job')
    return { id, begun }
  },
})

/**
 * Makes one live photo: from the picked material to the saved file. It goes on while its page is closed.
 */
class Maker extends ChangeNotifier {
  state = nothing
  /** The newest job. What is still heard of an older one changes nothing. */
  #job?: string

  /** For a page that opens: goes on with the job that was left. */
  async open(): Promise<void> {
    await unsavedJob.loaded
    const { id } = unsavedJob.value
    if (!id || this.state.stage !== 'idle') return
    this.#show({ stage: 'generating' })
    await this.#follow(id)
  }

  /** For a page that closes: keeps only what is on its way or waits to be saved. */
  close(): void {
    if (!isBusyStage(this.state.stage) && this.state.stage !== 'ready') this.#show(nothing)
  }

  /** For a user who leaves: the job is there again when they are back. */
  leave(): void {
    this.#job = undefined
    this.#show(nothing)
  }

  select(active: number): void {
    this.#show({ active })
  }

  /** Puts other material in the place of the old, and drops what was made of that. */
  take(items: readonly LiveMediaItem[]): void {
    this.#forgetJob()
    const active = Math.max(0, Math.min(this.state.active, items.length - 1))
    this.#show({ ...nothing, stage: items.length > 0 ? 'picked' : 'idle', items, active })
  }

  remove(at: number): void {
    const { items, active } = this.state
    this.#show({ active: at < active ? active - 1 : active })
    this.take(items.filter((_, place) => place !== at))
  }

  async start(): Promise<void> {
    const { items, stage } = this.state
    if (items.length === 0 || isBusyStage(stage)) return
    this.#forgetJob()
    this.#show({ stage: 'uploading', ...unmade })
    try {
      const unreadable = (await Promise.all(items.map(isReadable))).indexOf(false)
      if (unreadable >= 0) {
        ports.showNotice('有素材读不出来，请重新选择', { kind: 'info' })
        return this.#end('failed', `第 ${unreadable + 1} 个素材读不出来，可能是视频还没下载完，请重新选择`)
      }
      const sent: LiveMediaItem[] = []
      // One after the other: each takes much memory.
      for (const item of items) sent.push(await forService(item))
      const id = await createLivePhotoJob(sent, { report: (uploaded) => this.#show({ uploaded }) })
      if (this.state.items !== items) return
      unsavedJob.keep(() => ({ id, begun: Date.now() }))
      this.#show({ stage: 'generating' })
      await this.#follow(id)
    } catch (error) {
      if (this.state.items !== items) return
      const isSaid = error instanceof LivePhotoApiException || error instanceof FormatError
      this.#end('failed', isSaid ? error.message : '网络连接失败，请重试')
    }
  }

  /** Saves the result for the user. A failure leaves it here to be saved again, unless it is gone. */
  async save(): Promise<LiveSaveResult | undefined> {
    const { result, stage } = this.state
    if (!result || stage !== 'ready') return undefined
    this.#show({ stage: 'saving' })
    console.debug('[LivePhoto] save start')
    const saved = await saveLivePhoto(result)
    console.debug('[LivePhoto] save done', saved)
    if (saved.failure && saved.failure !== 'expired') {
      this.#show({ stage: 'ready' })
    } else {
      this.#forgetJob()
      if (saved.failure) this.#end('expired', saved.message)
      else this.#show({ stage: 'saved' })
    }
    return saved
  }

  /** Asks how the job stands until it has ended, one question at a time. */
  async #follow(id: string): Promise<void> {
    this.#job = id
    let heardAt = performance.now()
    while (this.#job === id) {
      const snapshot = await fetchLivePhotoJob(id).catch(() => undefined)
      if (this.#job !== id) return
      if (snapshot) {
        heardAt = performance.now()
        this.#hear(snapshot)
      } else if (performance.now() - heardAt > patienceMilliseconds) {
        // The job may go on: it stays stored.
        this.#end('failed', '网络连接失败，请重试')
      }
      if (!isBusyStage(this.state.stage)) return
      await new Promise((resolve) => setTimeout(resolve, pollMilliseconds))
    }
  }

  #hear(snapshot: LiveJobSnapshot): void {
    const { error, ...outcome } = outcomeOf(snapshot)
    if (error === undefined) {
      this.#show(outcome)
    } else {
      const mayComeBack = snapshot.isUnknown && Date.now() - unsavedJob.value.begun < longestAway
      if (!mayComeBack) this.#forgetJob()
      this.#end(outcome.stage, error)
    }
  }

  /** Without its material, as after a restart of the app, there is nothing to try again with. */
  #end(stage: LivePhotoStage, error: string): void {
    if (this.state.items.length > 0) {
      this.#show({ stage, error })
    } else {
      ports.showNotice(error, { kind: 'error' })
      this.#show(nothing)
    }
  }

  #forgetJob(): void {
    const job = this.#job
    this.#job = undefined
    // Another tab may have stored its own.
    if (job) unsavedJob.keep((stored) => (stored.id === job ? noJob : stored))
  }

  #show(change: Partial<LivePhotoState>): void {
    this.state = { ...this.state, ...change }
    this.notifyListeners()
  }
}

export const LivePhotoMaker = new Maker()
whenUserLeaves(() => LivePhotoMaker.leave())

/** Files can be moved or deleted after they were chosen. */
async function isReadable({ file }: LiveMediaItem): Promise<boolean> {
  const start = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  return start?.byteLength === 1
}
