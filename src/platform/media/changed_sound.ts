import { type Options, optionsOf } from '@/domain/services/media/media_arguments'
import type { MediaArguments, MediaOperation, MediaRequest, MediaRun } from '@/domain/services/media/media_model'
import { codecsService } from './browser_codecs/codecs_worker'
import { processInCore } from './process_in_core'

type SoundEdit = readonly [operation: MediaOperation, settings: MediaArguments]

const soundEdits: Readonly<Partial<Record<MediaOperation, (options: Options) => SoundEdit>>> = {
  speedVideo: ({ number }) => ['speedAudio', { speed: number('playbackRate', 1, 0.5, 2) }],
  adjustVideoVolume: ({ number }) => ['adjustVolume', { gainDb: number('gainDb', 0, -24, 12) }],
}
const encodeAnew: SoundEdit = ['adjustVolume', { gainDb: 0 }]

/**
 * The sound that a clip gets with another speed or volume, or because not every player knows its own in an MP4 file.
 * Undefined where it keeps that. Only the sound goes through the core: with the picture, a long clip would take minutes and
 * more memory than phones have.
 */
export async function changedSound(request: MediaRequest, run: MediaRun): Promise<Blob | undefined> {
  if (request.operation === 'muteVideo') return undefined
  const edit = soundEdits[request.operation]
  const sound = await codecsService.run('takeSound', [request.file, !edit], run.signal)
  if (!sound) return undefined
  const [operation, settings] = edit?.(optionsOf(request.arguments)) ?? encodeAnew
  const file = new File([sound], 'sound.mp4')
  return (await processInCore({ file, operation, arguments: settings, outputFormat: 'm4a' }, run)).bytes
}
