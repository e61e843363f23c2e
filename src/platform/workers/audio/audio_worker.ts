import { readBytes } from '@/core/read_file'
import * as AudioAnalysisTools from '@/domain/services/audio/audio_analysis_tools'
import { archiveSounds } from '@/domain/services/audio/sound_archive'
import { withShortForm } from '@/domain/services/audio/wav_codec'
import { duration } from '@/domain/services/audio/wav_file'
import * as WavProcessingTools from '@/domain/services/audio/wav_processing_tools'
import type * as EditDecoded from '@/platform/media/edit_decoded'
import type * as MergeDecoded from '@/platform/media/merge_decoded'
import type * as SeparateDecoded from '@/platform/media/separate_decoded'
import { service } from '@/platform/workers/service'

const readSound = async (file: File) => withShortForm(await readBytes(file))

/** The operation for a picked file, which is read where the work is done. */
const ofFile =
  <Rest extends unknown[], Result>(operation: (bytes: Uint8Array, ...rest: Rest) => Result) =>
  async (file: File, ...rest: Rest) =>
    operation(await readSound(file), ...rest)

/** Made here: putting 100 MB into a file would hold up the page. */
const wavFile = (bytes: Uint8Array<ArrayBuffer>) => new Blob([bytes], { type: 'audio/wav' })

const withFile = ({ bytes, ...facts }: WavProcessingTools.WavEditResult) => ({ ...facts, bytes: wavFile(bytes) })

type Edit<Request> = (request: Request) => WavProcessingTools.WavEditResult

/** The same for operations whose settings stand beside the bytes. */
const withSettings = <Request extends { bytes: Uint8Array }>(operation: Edit<Request>) =>
  ofFile((bytes, settings: Omit<Request, 'bytes'>) => withFile(operation({ ...settings, bytes } as Request)))

/** WAV files are edited and measured here, without the media engine. */
export const audioService = service(
  {
    duration,
    convert: withSettings(WavProcessingTools.convert),
    compress: withSettings(WavProcessingTools.compress),
    trim: withSettings(WavProcessingTools.trim),
    adjustVolume: withSettings(WavProcessingTools.adjustVolume),
    changeSpeed: withSettings(WavProcessingTools.changeSpeed),
    fade: withSettings(WavProcessingTools.fade),
    denoise: withSettings(WavProcessingTools.denoise),
    merge: async (files: readonly File[]) =>
      withFile(WavProcessingTools.merge({ inputs: await Promise.all(files.map(readSound)) })),
    separateCenterAndSide: ofFile((bytes) => {
      const { center, side, durationSeconds } = WavProcessingTools.separateCenterAndSide(bytes)
      return { center: wavFile(center), side: wavFile(side), durationSeconds }
    }),
    inspect: ofFile(AudioAnalysisTools.inspect),
    analyzeWav: ofFile(AudioAnalysisTools.analyzeWav),
    archiveSounds,
    editDecoded: async (...given: Parameters<typeof EditDecoded.editDecoded>) =>
      (await import('@/platform/media/edit_decoded')).editDecoded(...given),
    mergeDecoded: async (...given: Parameters<typeof MergeDecoded.mergeDecoded>) =>
      (await import('@/platform/media/merge_decoded')).mergeDecoded(...given),
    separateDecoded: async (...given: Parameters<typeof SeparateDecoded.separateDecoded>) =>
      (await import('@/platform/media/separate_decoded')).separateDecoded(...given),
  },
  () => new Worker(new URL('./audio_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['editDecoded', 'mergeDecoded', 'separateDecoded'] },
)
