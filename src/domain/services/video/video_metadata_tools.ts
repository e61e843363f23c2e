import { type JsonValue, writeJson } from '@/core/json'
import type { VideoMetadata } from '../media/media_model'

/** All that is known of a clip, as JSON for the user. */
export function report(metadata: VideoMetadata, fileName?: string): string {
  const { format, codec, durationSeconds, width, height, byteLength } = metadata
  const entries: [string, JsonValue][] = [
    ['format', format],
    ['codec', codec ?? null],
    ['durationSeconds', Number(durationSeconds.toFixed(3))],
    ['width', BigInt(width)],
    ['height', BigInt(height)],
    ['aspectRatio', height === 0 ? 0 : Number((width / height).toFixed(4))],
    ['byteLength', BigInt(byteLength)],
  ]
  return writeJson(new Map(fileName === undefined ? entries : [['fileName', fileName], ...entries]), 2)
}
