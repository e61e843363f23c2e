import { FormatError, UnsupportedError } from '@/core/errors'
import {
  type MediaOperation,
  type MediaProcessResult,
  type MediaRequest,
  type MediaRun,
  mimeType,
} from '@/domain/services/media/media_model'
import { changedSound } from '@/platform/media/changed_sound'
import { needsCore } from '@/platform/media/needs_core'
import { processInCore } from '@/platform/media/process_in_core'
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

type Run = MediaRun & { readonly report: (done: number) => void }

/** How much of the work the new sound takes, where the picture is copied beside it; otherwise that takes most. */
const soundShare = 0.8
const copies: readonly MediaOperation[] = ['speedVideo', 'adjustVideoVolume', 'rotateVideo']

/**
 * Works on a clip with the browser's own codecs. Undefined: not with this browser, clip or operation, or it went wrong.
 * What comes out has the picture and sound that it should have.
 */
export async function processWithBrowserCodecs(
  request: MediaRequest,
  { signal, report = () => {} }: MediaRun = {},
): Promise<MediaProcessResult | undefined> {
  const isMerge = request.operation === 'mergeVideo'
  if (!isMerge && !(clipOperations as readonly string[]).includes(request.operation)) return undefined
  const foreign = await Promise.all([request.file, ...(request.additional ?? [])].map(needsCore))
  if (foreign.includes(true)) return undefined
  try {
    const bytes = await (isMerge ? joined : edited)(request, { signal, report })
    return bytes && { bytes, extension: 'mp4', mimeType: mimeType('mp4') }
  } catch (error) {
    signal?.throwIfAborted()
    if (error instanceof FormatError || error instanceof UnsupportedError) throw error
    return undefined
  }
}

async function edited(request: MediaRequest, { signal, report }: Run): Promise<Blob | undefined> {
  const share = copies.includes(request.operation) ? soundShare : 1 - soundShare
  const sound = await changedSound(request, { signal, report: (done) => report(share * done) })
  const before = sound ? share : 0
  const reportRest = (done: number) => report(before + (1 - before) * done)
  return codecsService.run('editClip', [request, reportRest, sound], signal)
}

/** The core joins only the sound: with the pictures it takes five times as long, and far longer on phones. */
async function joined(request: MediaRequest, { signal, report }: Run): Promise<Blob | undefined> {
  const files = [request.file, ...(request.additional ?? [])]
  const lengths = await codecsService.run('lengthsToJoin', [files], signal)
  if (!lengths) return undefined
  const share = 0.2
  const reportSound = (done: number) => report(share * done)
  const { bytes } = await processInCore({ ...request, lengths, outputFormat: 'm4a' }, { signal, report: reportSound })
  const reportPictures = (done: number) => report(share + (1 - share) * done)
  return codecsService.run('joinClips', [request, lengths, bytes, reportPictures], signal)
}
