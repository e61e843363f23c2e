import type { PageImage } from '@/platform/images/page_jobs'
import type { ScanPhoto } from '@/platform/images/scan_jobs'
import { scanService } from '@/platform/workers/scanning/scan_worker'

/** One page of the PDF to be. */
export interface ScannedPage extends PageImage {
  readonly id: number
}

let newestId = 0

export function scannedPage(image: PageImage): ScannedPage {
  return { id: ++newestId, ...image }
}

/** A photo with the corners of its sheet. */
export function openScanPhoto(photo: Blob): Promise<ScanPhoto> {
  return scanService.run('openScanPhoto', [photo])
}

const atOnce = 3

/** Pages of pictures, in their order. Those that can't be read are left out. */
export async function pagesOf(
  files: readonly Blob[],
  make: 'makePage' | 'makeFoundPage' = 'makePage',
): Promise<readonly ScannedPage[]> {
  const pages: (ScannedPage | undefined)[] = []
  const waiting = [...files.entries()]
  const work = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [at, file] = next
      const image = await scanService.run(make, [file]).catch(() => undefined)
      pages[at] = image && scannedPage(image)
    }
  }
  await Promise.all(Array.from({ length: atOnce }, work))
  return pages.filter((page) => page !== undefined)
}
