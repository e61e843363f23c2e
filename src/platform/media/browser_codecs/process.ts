import { FormatError, UnsupportedError } from '@/core/errors'
import {
  type MediaProcessResult,
  type MediaRequest,
  type MediaRun,
  mimeType,
} from '@/domain/services/media/media_model'
import { changedSound } from '@/platform/media/changed_sound'
import { codecsService } from './codecs_worker'

const clipOperations = [
  'muteVideo',
  'speedVideo',
  'adjustVideoVolume',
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

/** How much of the work the new sound takes, where the picture is copied beside it. */
const soundShare = 0.8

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
    const sound = await changedSound(request, { signal, report: (done) => report(soundShare * done) })
    const before = sound ? soundShare : 0
    const reportRest = (done: number) => report(before + (1 - before) * done)
    const bytes = await codecsService.run('editClip', [request, reportRest, sound], signal)
    return bytes && { bytes, extension: 'mp4', mimeType: mimeType('mp4') }
  } catch (error) {
    signal?.throwIfAborted()
    if (error instanceof FormatError || error instanceof UnsupportedError) throw error
    return undefined
  }
}
