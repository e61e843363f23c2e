import type { MediaRequest } from '@/domain/services/media/media_model'
import { openPicture } from '@/platform/images/open_picture'
import { writePicture } from '@/platform/images/write_picture'
import { openCore } from './open_core'
import { runMediaTask, takePictures } from './run_media_task'

export async function runInCore(code: WebAssembly.Module, request: MediaRequest, report: (done: number) => void) {
  const auxiliary = request.auxiliary && (await plainPicture(request.auxiliary))
  return runMediaTask(await openCore(code), { ...request, auxiliary }, report)
}

export async function captureInCore(
  code: WebAssembly.Module,
  file: File,
  positions: readonly number[],
  width: number | undefined,
  report: (done: number) => void,
) {
  return takePictures(await openCore(code), file, positions, width, report)
}

/** The core reads few kinds of picture, knows nothing of their orientation and fails on large ones. */
async function plainPicture(file: File): Promise<File> {
  const { bitmap } = await openPicture(file, { maxSide: 1920 })
  const { bytes } = await writePicture(bitmap, 'image/png')
  return new File([bytes], 'mark.png')
}
