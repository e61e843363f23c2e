import type { ScanQuad } from '@/domain/services/scanning/scan_quad'
import { imageFiles } from '@/platform/files/import_filters'
import type { ScanPhoto } from '@/platform/images/scan_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { inPlaceOf } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'

interface OpenedScanPhoto extends ScanPhoto {
  readonly file: File
}

/** The photo that becomes a scan, with its corners. */
export function useScanPhoto(task: Pick<ToolTask<unknown>, 'fail'>) {
  const photos = useOpenedFile(task, { filter: imageFiles, open: openPhoto, failed: '读取照片失败：' })
  const { opened: photo, opening, pick } = photos
  return {
    photo,
    opening,
    pick,
    findPaper: async () => photo && photos.open(photo.file),
    change(quad: ScanQuad, message = photo?.message) {
      photos.change((before) => before && { ...before, quad, message: message ?? before.message })
    },
  }
}

async function openPhoto(file: File, signal: AbortSignal): Promise<OpenedScanPhoto> {
  const photo = await scanService.run('openScanPhoto', [file], signal)
  return { ...photo, file: inPlaceOf(file, photo.readable) }
}
