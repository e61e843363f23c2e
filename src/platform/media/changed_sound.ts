import { type Options, optionsOf } from '@/domain/services/media/media_arguments'
import type { MediaArguments, MediaOperation, MediaRequest, MediaRun } from '@/domain/services/media/media_model'
import { codecsService } from './browser_codecs/codecs_worker'
import { processInCore } from './process_in_core'

type SoundEdit = readonly [operation: MediaOperation, settings: MediaArguments]

const soundEdits: Readonly<Partial<Record<MediaOperation, (options: Options) => SoundEdit>>> = {
  speedVideo: ({ number }) => ['speedAudio', { speed: number('playbackRate', 1, 0.5, 2) }],
  adjustVideoVolume: ({ number }) => ['adjustVolume', { gainDb: number('gainDb', 0, -24, 12) }],
}

/**
 * The sound that a clip gets with another speed or volume; undefined where it keeps its own. Only the sound goes through
 * the core: with the picture, a long clip would take minutes and more memory than phones have.
 */
export async function changedSound(request: MediaRequest, run: MediaRun): Promise<Blob | undefined> {
  const edit = soundEdits[request.operation]
  const sound = edit && (await codecsService.run('takeSound', [request.file], run.signal))
  if (!sound) return undefined
  const [operation, settings] = edit(optionsOf(request.arguments))
  const file = new File([sound], 'sound.mp4')
  return (await processInCore({ file, operation, arguments: settings, outputFormat: 'm4a' }, run)).bytes
}
