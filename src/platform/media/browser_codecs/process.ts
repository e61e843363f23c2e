import {
  type MediaProcessResult,
  type MediaRequest,
  type MediaRun,
  mimeType,
} from '@/domain/services/media/media_model'
import { codecsService } from './codecs_worker'

const clipOperations = [
  'muteVideo',
  'rotateVideo',
  'trimVideo',
  'compressVideo',
  'resizeVideo',
  'convertVideo',
  'cropVideo',
  'watermarkVideo',
] as const

export type ClipOperation = (typeof clipOperations)[number]

/** Undefined: not with this browser, clip or operation. What comes out has the picture and sound that it should have. */
export async function processWithBrowserCodecs(
  request: MediaRequest,
  { signal, report = () => {} }: MediaRun = {},
): Promise<MediaProcessResult | undefined> {
  if (!(clipOperations as readonly string[]).includes(request.operation)) return undefined
  const bytes = await codecsService.run('editClip', [request, report], signal)
  return bytes && { bytes, extension: 'mp4', mimeType: mimeType('mp4') }
}
