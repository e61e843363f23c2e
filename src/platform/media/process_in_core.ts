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
  const { bytes, ...rest } = await ffmpegService.run('process', [await compiledCore(), request, report], signal)
  const type = mimeType(request.outputFormat)
  return { bytes: new Blob([bytes], { type }), extension: request.outputFormat, mimeType: type, ...rest }
}
