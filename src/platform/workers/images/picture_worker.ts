import * as PictureJobs from '@/platform/images/picture_jobs'
import { service } from '@/platform/workers/service'

export const pictureService = service(
  PictureJobs,
  () => new Worker(new URL('./picture_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['openPreview', 'openPiece', 'showPreview', 'makePicture'] },
)
