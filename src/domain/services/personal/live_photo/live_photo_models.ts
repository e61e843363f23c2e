import { isPlainObject } from '@/core/plain_object'

export type LiveMediaKind = 'image' | 'video'

/** One picked image or video. */
export interface LiveMediaItem {
  /** Its own within the page, also when the same file is picked twice. */
  readonly id: string
  readonly kind: LiveMediaKind
  /** Shown, and sent as the file's name. */
  readonly name: string
  readonly file: File
  /** Seconds of a video, once known. */
  readonly duration?: number
  /** A small still of it. Absent where the browser can't decode it, though the service may. */
  readonly still?: Blob
}

/** What stands under an item: "图片", "视频 · 01:05". */
export function slotLabel({ kind, duration }: Pick<LiveMediaItem, 'kind' | 'duration'>): string {
  if (kind === 'image') return '图片'
  return duration === undefined ? '视频' : `视频 · ${clipTime(duration)}`
}

/** "01:05": minutes are never folded into hours. */
export function clipTime(seconds: number): string {
  return [seconds / 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')
}

/** The most items that one live photo is made of. */
export const mostLiveItems = 9

export type LiveJobStatus = 'queued' | 'running' | 'succeeded' | 'failed' | 'cancelled' | 'expired'

/** Where a finished live photo and its cover can be fetched. Empty when the service names none. */
export interface LiveJobResult {
  readonly liveUrl: string
  readonly coverUrl: string
}

/** How a job stands. */
export interface LiveJobSnapshot {
  readonly status: LiveJobStatus
  /** From 0 to 1. */
  readonly progress: number
  readonly error?: string
  /** Whether the server that answered has never heard of it. Another one may have. */
  readonly isUnknown?: true
  /** Only of a job that succeeded, and only when it can be fetched. */
  readonly result?: LiveJobResult
}

/** Reads the links of one platform; nothing when there is no live photo among them. */
export function readLiveJobResult(reply: unknown): LiveJobResult | undefined {
  if (!isPlainObject(reply)) return undefined
  const result = { liveUrl: linkOf(reply.live_url), coverUrl: linkOf(reply.cover_url) }
  return result.liveUrl ? result : undefined
}

function linkOf(value: unknown): string {
  if (value !== undefined && value !== null && typeof value !== 'string') throw new TypeError('a link is no text')
  return value?.trim() ?? ''
}

export type LiveSaveFailure = 'permission' | 'expired' | 'parse' | 'cancelled' | 'unsupported' | 'network' | 'system'

/** Where the live photo was saved, or why it wasn't, in words for the user. */
export type LiveSaveResult =
  | { readonly savedId: string; readonly failure?: undefined }
  | { readonly failure: LiveSaveFailure; readonly message: string }

/**
 * What the page is at: nothing picked, material picked, its upload, its turn in the queue, the making, a result to save,
 * its saving, saved; or the making failed, or the result expired before it was saved.
 */
export type LivePhotoStage =
  'idle' | 'picked' | 'uploading' | 'queued' | 'generating' | 'ready' | 'saving' | 'saved' | 'failed' | 'expired'

/** Whether leaving the page, picking and starting have to wait. */
export function isBusyStage(stage: LivePhotoStage): boolean {
  return ['uploading', 'generating', 'queued', 'saving'].includes(stage)
}
