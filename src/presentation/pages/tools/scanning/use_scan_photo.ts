import { useState } from 'react'
import type { ScanQuad } from '@/domain/services/scanning/scan_quad'
import { imageFiles } from '@/platform/files/import_filters'
import { pickFile } from '@/platform/files/result_file_importer'
import type { ScanPhoto } from '@/platform/images/scan_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { ToolTask } from '@/presentation/models/use_tool_task'

interface OpenedScanPhoto extends ScanPhoto {
  readonly file: Blob
}

/** The photo that becomes a scan, with its corners. One that can't be read leaves the one before. */
export function useScanPhoto(task: Pick<ToolTask<unknown>, 'fail'>) {
  const [photo, setPhoto] = useState<OpenedScanPhoto>()
  const [opening, setOpening] = useState(false)
  const isShown = useIsShown()

  /** True when there are new corners. */
  const open = async (choose: () => Promise<Blob | undefined>): Promise<boolean> => {
    try {
      const file = await choose()
      if (!file) return false
      setOpening(true)
      const opened = await scanService.run('openScanPhoto', [file])
      if (!isShown()) return false
      setPhoto({ file, ...opened })
      return true
    } catch (error) {
      task.fail(error, '读取照片失败：')
      return false
    } finally {
      setOpening(false)
    }
  }

  return {
    photo,
    opening,
    pick: () => open(() => pickFile({ filter: imageFiles })),
    findPaper: () => open(async () => photo?.file),
    change(quad: ScanQuad, message = photo?.message) {
      setPhoto((before) => before && { ...before, quad, message: message ?? before.message })
    },
  }
}
