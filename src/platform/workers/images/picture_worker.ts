import * as FileBase64Tools from '@/core/file_base64_tools'
import * as EraserJobs from '@/platform/images/eraser_jobs'
import * as GifJobs from '@/platform/images/gif_jobs'
import { mergePictures } from '@/platform/images/merged_picture'
import * as PictureJobs from '@/platform/images/picture_jobs'
import * as PictureSets from '@/platform/images/picture_sets'
import { service } from '@/platform/workers/service'

export const pictureService = service(
  {
    ...PictureJobs,
    ...PictureSets,
    ...GifJobs,
    ...EraserJobs,
    mergePictures,
    encodeFile: FileBase64Tools.encode,
    decodeFile: FileBase64Tools.decode,
  },
  () => new Worker(new URL('./picture_worker.ts', import.meta.url), { type: 'module' }),
  {
    always: [
      'openPreview',
      'openPart',
      'openThumbnail',
      'openCommon',
      'openStill',
      'showPreview',
      'makePicture',
      'splitPicture',
      'makeIcons',
      'makeSizes',
      'mergePictures',
      'openGif',
      'saveGif',
      'animatePictures',
      'saveFrames',
      'eraseMarks',
      'packMarks',
      'unpackMarks',
      'showPatches',
      'saveErased',
    ],
  },
)
