import type { HeicPhoto } from '@/core/pictures/heic_photo'
import type { ImageSize } from '@/core/pictures/image_size'
import type { MediaRequest } from '@/domain/services/media/media_model'
import { service } from '@/platform/workers/service'

/** The core holds its memory until its worker ends, and crashes after some dozens of runs. */
export const ffmpegService = service(
  {
    readInfo: async (code: WebAssembly.Module, file: File) =>
      (await import('./run_in_core')).readInfoInCore(code, file),
    process: async (code: WebAssembly.Module, request: MediaRequest, report: (done: number) => void) =>
      (await import('./run_in_core')).runInCore(code, request, report),
    capture: async (
      code: WebAssembly.Module,
      file: File,
      positions: readonly number[],
      width: number | undefined,
      report: (done: number) => void,
    ) => (await import('./run_in_core')).captureInCore(code, file, positions, width, report),
    readHeic: async (code: WebAssembly.Module, photo: HeicPhoto, wanted: ImageSize) =>
      (await import('./heic_in_core')).heicInCore(code, photo, wanted),
  },
  () => new Worker(new URL('./ffmpeg_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['readInfo', 'process', 'capture', 'readHeic'], fresh: true },
)
