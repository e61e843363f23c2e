import { FormatError } from '@/core/errors'
import { downloadMedia, type MediaFile } from '@/data/remote/media_download'
import { isStreamPlaylist } from '@/domain/services/online/parsed_media'
import * as ResultFileExporter from '@/platform/files/result_file_exporter'
import { HttpError } from '@/platform/http/exchange'
import { NetworkError } from '@/platform/http/relay_fetch'
import { userFacingMediaError } from '@/platform/user_facing_media_error'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'

interface SaveAllWords {
  /** What stands behind "已保存 3/5". */
  readonly unit: string
  readonly none: string
}

/** Saves pictures and clips of a post, one at a time, whatever the page shows meanwhile. */
export function useMediaSaver() {
  const task = useToolTask<unknown>()
  const file = useResultFile(task)
  useLongWork(task, undefined, '保存')

  return {
    ...task,
    file,

    async save(media: MediaFile): Promise<void> {
      file.dismiss()
      task.say('正在下载…', 'plain')
      const load = (signal: AbortSignal) =>
        downloadMedia(media, signal).catch((error) => {
          throw new FormatError(`保存失败：${whyNot(error)}`)
        })
      const loaded = await task.run(load)
      if (!loaded) return
      // The page keeps no content but that of the saved file, which can be shared.
      task.dropResult()
      await file.save(loaded.content, loaded.fileName, loaded.mimeType)
    },

    /** Each file is given up before the next is fetched. */
    async saveAll(list: readonly MediaFile[], { unit, none }: SaveAllWords): Promise<void> {
      file.dismiss()
      const saveEach = async (signal: AbortSignal) => {
        let saved = 0
        let skipped = 0
        for (const [at, media] of list.entries()) {
          signal.throwIfAborted()
          task.say(`正在保存 ${at + 1}/${list.length}…`, 'plain')
          if (isStreamPlaylist(media.address)) skipped++
          else if (await isSaved(media, signal)) saved++
        }
        return { saved, skipped }
      }
      await task.run(saveEach, {
        done({ saved, skipped }) {
          if (saved === 0) return { text: none, kind: 'error' }
          return `已保存 ${saved}/${list.length}${unit}${skipped ? `，${skipped} 个流地址已跳过` : ''}`
        },
      })
    },
  }
}

export type MediaSaver = ReturnType<typeof useMediaSaver>

async function isSaved(media: MediaFile, signal: AbortSignal): Promise<boolean> {
  try {
    const { content, fileName, mimeType } = await downloadMedia(media, signal)
    signal.throwIfAborted()
    await ResultFileExporter.saveBytes(content, fileName, mimeType)
    return true
  } catch {
    return false
  }
}

const refusals: Readonly<Record<number, string>> = {
  403: '该来源地址不在允许中转的域名内，请复制地址到 App 内保存',
  413: '文件超过 200 MB 上限，请复制地址到 App 内保存',
  429: '下载过于频繁，请稍后再试',
}

function whyNot(error: unknown): string {
  if (error instanceof NetworkError && error.blocked)
    return '来源站拒绝浏览器直连且中转下载未成功；可点「打开原文件」另存，或复制地址到 App 内保存'
  const { status = 0 } = error instanceof HttpError ? error : {}
  if (status >= 500) return '中转下载失败，请稍后重试或复制地址到 App 内保存'
  return refusals[status] ?? userFacingMediaError(error, '下载')
}
