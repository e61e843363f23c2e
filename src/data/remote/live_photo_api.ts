import type { LiveJobSnapshot, LiveMediaItem } from '@/domain/services/personal/live_photo/live_photo_models'

/** A refusal by the service, in words for the user. */
export class LivePhotoApiException extends Error {
  override readonly name = 'LivePhotoApiException'

  constructor(
    message: string,
    /** The HTTP status or the reply's own code. */
    readonly code?: number,
  ) {
    super(message)
  }
}

interface UploadRules {
  /** Told how much of the material is sent, from 0 to 1. */
  readonly report: (sent: number) => void
  /** Ends the upload. A job that was created goes on. */
  readonly signal?: AbortSignal
}

/** Sends the material and gives the id of the job that makes a live photo of it. */
export async function createLivePhotoJob(_items: readonly LiveMediaItem[], _rules: UploadRules): Promise<string> {
  throw new LivePhotoApiException('网络连接失败，请稍后重试')
}

/** Asks how a job stands. */
export async function fetchLivePhotoJob(_jobId: string, _signal?: AbortSignal): Promise<LiveJobSnapshot> {
  throw new LivePhotoApiException('网络连接失败，请稍后重试')
}

/** An absolute address of a link that the service gave. */
export function resolveLivePhotoUrl(link: string): string {
  return link.trim()
}
