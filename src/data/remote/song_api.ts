import type { AnswerSource } from '@/core/answer_source'
import { readSong, type Song } from '@/domain/services/online/songs'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress } from './online_address'

export interface DeliveredSong extends Song {
  readonly source: AnswerSource | undefined
}

/** Another one each time. */
export async function randomSong(signal: AbortSignal): Promise<DeliveredSong> {
  const { text, source } = await RemoteTextClient.getWithSource(gatewayAddress('vantor/random-song'), { signal })
  return { ...readSong(text), source }
}

/** Where a song's cover or sound is loaded from. */
export function songMediaAddress(url: string): string {
  return gatewayAddress('vantor/random-song-media', { url })
}

/** Gives another song each time; the time keeps whatever lies between from giving the last one again. */
export function spoofSongAddress(): string {
  return gatewayAddress('vantor/quillo-song', { t: String(Date.now()) })
}
