import createFFmpegCore, { type FfmpegCore } from '@ffmpeg/core'
import wasmURL from '@ffmpeg/core/wasm?url'
import { FormatError } from '@/core/errors'
import type { MediaRequest } from '@/domain/services/media/media_model'
import { openPicture } from '@/platform/images/open_picture'
import { writePicture } from '@/platform/images/write_picture'
import { runMediaTask, takePictures } from './run_media_task'

export async function runInCore(request: MediaRequest, report: (done: number) => void) {
  const auxiliary = request.auxiliary && (await plainPicture(request.auxiliary))
  return runMediaTask(await loadCore(), { ...request, auxiliary }, report)
}

export async function captureInCore(file: File, positions: readonly number[]) {
  return takePictures(await loadCore(), file, positions)
}

/** 32 MB, which the browser keeps. */
function loadCore(): Promise<FfmpegCore> {
  return createFFmpegCore({ mainScriptUrlOrBlob: `#${btoa(JSON.stringify({ wasmURL }))}` }).catch(() => {
    throw new FormatError('媒体处理组件没有载入，请检查网络后重试')
  })
}

/** The core reads few kinds of picture, knows nothing of their orientation and fails on large ones. */
async function plainPicture(file: File): Promise<File> {
  const { bitmap } = await openPicture(file, { maxSide: 1920 })
  const { bytes } = await writePicture(bitmap, 'image/png')
  return new File([bytes], 'mark.png')
}
