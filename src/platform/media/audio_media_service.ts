import { UnsupportedError } from '@/core/errors'
import type {
  AudioConvertRequest,
  MediaProcessResult,
  MediaRequest,
  MediaRun,
} from '@/domain/services/media/media_model'

export { mediaCapabilities as capabilities } from '@/domain/services/media/media_model'

/** The one door to the media engine: every operation on a sound or a video. */
export async function process(_request: MediaRequest, _run: MediaRun = {}): Promise<MediaProcessResult> {
  throw new UnsupportedError('当前安装包尚未注册媒体处理桥，请更新应用后重试')
}

export async function convertAudio(
  { file, targetFormat, ...options }: AudioConvertRequest,
  run?: MediaRun,
): Promise<MediaProcessResult> {
  return process({ file, operation: 'convertAudio', outputFormat: targetFormat.toLowerCase(), arguments: options }, run)
}

/** A video's sound as a WAV file. */
export async function extractAudio(file: File, run?: MediaRun): Promise<MediaProcessResult> {
  return process({ file, operation: 'extractAudio', outputFormat: 'wav' }, run)
}
