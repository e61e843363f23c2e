import { useRef, useState } from 'react'
import { ports } from '@/core/ports'
import * as AppHaptics from '@/platform/app_haptics'
import type { ResultFileExport } from '@/platform/files/result_file_exporter'
import * as ResultFileExporter from '@/platform/files/result_file_exporter'
import { HostError } from '@/platform/host/host_error'
import { userFacingMediaError } from '@/platform/user_facing_media_error'
import type { Notice, ToolTask } from './use_tool_task'

type Content = Parameters<typeof ResultFileExporter.saveBytes>[0]

/** The same file again within this time comes from the second half of a double tap. */
const doubleTapMilliseconds = 500

interface Saved {
  readonly content: Content
  readonly fileName: string
  readonly at: number
  readonly notice: Promise<Notice>
}

/** Archives and documents are put together anew at each tap. */
function isSameFile(before: Saved, content: Content, fileName: string): boolean {
  const isSameSize = before.content instanceof Blob && content instanceof Blob && before.content.size === content.size
  return before.content === content || (isSameSize && before.fileName === fileName)
}

/**
 * The file that a page saved last: saves it, says so in the page's notice, and shares it. `action` is what a failure names:
 * "下载" where the file comes from someone else.
 */
export function useResultFile(task: Pick<ToolTask<unknown>, 'say'>, action?: string) {
  const [exported, setExported] = useState<ResultFileExport>()
  const [sharing, setSharing] = useState(false)
  const last = useRef<Saved>(undefined)
  const savedAt = useRef(0)

  return {
    exported,
    sharing,

    /** Tells whether the file was saved. */
    save(content: Content, fileName: string, mimeType: string, successPrefix?: string): Promise<boolean> {
      const at = performance.now()
      const before = last.current
      const isSecondTap = before && at - before.at < doubleTapMilliseconds && isSameFile(before, content, fileName)
      const options = { successPrefix, action, onExported: setExported }
      const notice = isSecondTap ? before.notice : exportResultWithNotice(content, fileName, mimeType, options)
      if (!isSecondTap) last.current = { content, fileName, at, notice }
      // Also for the second tap: its page may have said meanwhile that it saves.
      return notice.then(({ text, kind }) => {
        task.say(text, kind)
        // Whoever tries again after a failure means it.
        if (kind === 'info') savedAt.current = Date.now()
        else last.current = undefined
        return kind === 'info'
      })
    },

    /** Whether something was saved after this moment, as `Date.now()` told it. */
    isSavedSince: (moment: number) => savedAt.current >= moment,

    async share(): Promise<void> {
      if (!exported || sharing) return
      setSharing(true)
      try {
        await ResultFileExporter.share(exported)
        AppHaptics.success()
        ports.showNotice('已打开系统分享面板', { milliseconds: 4000 })
      } catch (error) {
        AppHaptics.warn()
        // Some browsers tell only now that they don't share files of this kind.
        if (error instanceof HostError && error.code === 'share_unavailable') setExported(undefined)
        ports.showNotice(userFacingMediaError(error, '分享'), { milliseconds: 4000 })
      }
      setSharing(false)
    },

    /** Hides the saved file's card. */
    dismiss: () => setExported(undefined),
  }
}

export type ResultFile = ReturnType<typeof useResultFile>

interface ExportOptions {
  readonly successPrefix?: string
  readonly action?: string
  readonly onExported?: (exported: ResultFileExport) => void
}

const saveMilliseconds = 180_000

/** Saves a result and gives the notice that says where it went, or why it didn't. Never fails. */
export function exportResultWithNotice(
  content: Content,
  fileName: string,
  mimeType: string,
  options: ExportOptions = {},
): Promise<Notice> {
  const text = '系统保存窗口未响应，请重试一次；若仍失败请重启应用后再试'
  const unanswered = new Promise<Notice>((end) => setTimeout(end, saveMilliseconds, { text, kind: 'error' }))
  return Promise.race([saveWithNotice(content, fileName, mimeType, options), unanswered])
}

async function saveWithNotice(
  content: Content,
  fileName: string,
  mimeType: string,
  { successPrefix = '已导出到', action = '导出', onExported }: ExportOptions,
): Promise<Notice> {
  try {
    const exported = await ResultFileExporter.saveBytes(content, fileName, mimeType)
    onExported?.(exported)
    return { text: `${successPrefix} ${exported.location}（${exported.fileName}）`, kind: 'info' }
  } catch (error) {
    if (error instanceof HostError && error.code === 'export_cancelled')
      return { text: `已取消${action}`, kind: 'plain' }
    return { text: userFacingMediaError(error, action), kind: 'error' }
  }
}
