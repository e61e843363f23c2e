import * as DrawnPictures from '@/platform/images/drawn_pictures'
import * as PhotoDetails from '@/platform/images/photo_details'
import { service } from '@/platform/workers/service'

export const designService = service(
  { ...DrawnPictures, ...PhotoDetails },
  () => new Worker(new URL('./design_worker.ts', import.meta.url), { type: 'module' }),
  {
    always: [
      'gradientPicture',
      'solidPicture',
      'noisePicture',
      'placeholder',
      'faviconPackage',
      'exifInfo',
      'clearExif',
    ],
  },
)
