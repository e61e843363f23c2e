import type { LiveJobResult, LiveSaveResult } from '@/domain/services/personal/live_photo/live_photo_models'

/** Fetches a finished live photo and hands it to the device. Never fails: the result says why it wasn't saved. */
export async function saveLivePhoto(_result: LiveJobResult, _signal?: AbortSignal): Promise<LiveSaveResult> {
  return { failure: 'unsupported', message: '当前端还不支持保存实况' }
}
