import type { MediaRequest } from '@/domain/services/media/media_model'
import { service } from '@/platform/workers/service'
import type * as MeasureSamples from './measure_samples'
import type { PictureOptions } from './read_pictures'

/** What is done with the browser's own codecs. Their library loads in the worker only. */
export const codecsService = service(
  {
    readInfo: async (file: Blob) => (await import('./read_info')).readInfo(file),
    readPictures: async (
      file: Blob,
      positions: readonly number[],
      options?: PictureOptions,
      report?: (done: number) => void,
    ) => (await import('./read_pictures')).readPictures(file, positions, options, report),
    measureSamples: async (...given: Parameters<typeof MeasureSamples.measureSamples>) =>
      (await import('./measure_samples')).measureSamples(...given),
    editClip: async (request: MediaRequest, report: (done: number) => void, newSound?: Blob) =>
      (await import('./edit_clip')).editClip(request, report, newSound),
    lengthsToJoin: async (files: readonly File[]) => (await import('./join_clips')).lengthsToJoin(files),
    joinClips: async (request: MediaRequest, lengths: readonly number[], sound: Blob, report: (done: number) => void) =>
      (await import('./join_clips')).joinClips(request, lengths, sound, report),
    mendedClip: async (file: Blob) => (await import('./mended_clip')).mendedClip(file),
    takeSound: async (file: Blob, unlessAac: boolean) => (await import('./take_sound')).takeSound(file, unlessAac),
  },
  () => new Worker(new URL('./codecs_worker.ts', import.meta.url), { type: 'module' }),
  {
    always: [
      'readInfo',
      'readPictures',
      'measureSamples',
      'editClip',
      'lengthsToJoin',
      'joinClips',
      'mendedClip',
      'takeSound',
    ],
  },
)
