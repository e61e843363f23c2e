import {
  type MediaProcessResult,
  type MediaRequest,
  type MediaRun,
  mimeType,
} from '@/domain/services/media/media_model'
import { compiledCore } from './compiled_core'
import { ffmpegService } from './ffmpeg_worker'

export async function processInCore(
  request: MediaRequest,
  { signal, report = () => {} }: MediaRun,
): Promise<MediaProcessResult> {
  const made = await ffmpegService.run('process', [await compiledCore(), request, report], signal)
  return { ...made, extension: request.outputFormat, mimeType: mimeType(request.outputFormat) }
}
