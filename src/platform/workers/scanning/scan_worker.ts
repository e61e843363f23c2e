import * as PageJobs from '@/platform/images/page_jobs'
import * as ScanJobs from '@/platform/images/scan_jobs'
import { service } from '@/platform/workers/service'

export const scanService = service(
  { ...ScanJobs, ...PageJobs },
  () => new Worker(new URL('./scan_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['openScanPhoto', 'makeScan', 'makePage', 'makeFoundPage', 'straightenShot', 'openThumbnail'] },
)
