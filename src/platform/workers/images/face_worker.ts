import { findFaces } from '@/platform/images/face_finder'
import { service } from '@/platform/workers/service'

/** Apart from the other work on pictures, whose pages would bring the large model with them. */
export const faceService = service(
  { findFaces },
  () => new Worker(new URL('./face_worker.ts', import.meta.url), { type: 'module' }),
  { always: ['findFaces'] },
)
