import { FormatError, UnsupportedError } from '@/core/errors'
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
  'adjustVideoColor',
  'watermarkVideo',
] as const

export type ClipOperation = (typeof clipOperations)[number]

/**
 * Works on a clip with the browser's own codecs. Undefined: not with this browser, clip or operation, or it went wrong.
 * What comes out has the picture and sound that it should have.
 */
export async function processWithBrowserCodecs(
  request: MediaRequest,
  { signal, report = () => {} }: MediaRun = {},
): Promise<MediaProcessResult | undefined> {
  if (!(clipOperations as readonly string[]).includes(request.operation)) return undefined
  try {
    const bytes = await codecsService.run('editClip', [request, report], signal)
    return bytes && { bytes, extension: 'mp4', mimeType: mimeType('mp4') }
  } catch (error) {
    signal?.throwIfAborted()
    if (error instanceof FormatError || error instanceof UnsupportedError) throw error
    return undefined
  }
}
