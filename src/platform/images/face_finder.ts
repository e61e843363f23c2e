import type * as FaceApi from '@vladmandic/face-api'
import modelAddress from '@vladmandic/face-api/model/ssd_mobilenetv1_model.bin?url'
import { type FoundFace, facesInPicture, faceViews, surestFaces } from '@/domain/services/images/faces'
import { canvasOf } from './canvas'
import { openPicture } from './open_picture'

/** The model itself looks at 512 × 512 pixels. */
const seenSide = 512
const viewSide = 1280
const leastSureness = 0.3

/** The faces of a picture, in shares of its sides. */
export async function findFaces(file: Blob, report?: (done: number) => void): Promise<FoundFace[]> {
  const [{ bitmap }, locate] = await Promise.all([openPicture(file, { maxSide: 2 * viewSide }), loadFinder()])
  const isSeenWhole = Math.max(bitmap.width, bitmap.height) <= seenSide
  const found: FoundFace[] = []
  const views = isSeenWhole ? faceViews.slice(0, 1) : faceViews
  for (const [index, view] of views.entries()) {
    // Loading the finder counts as a view.
    report?.((index + 1) / (views.length + 1))
    const [width, height] = [view.width * bitmap.width, view.height * bitmap.height]
    const scale = Math.min(1, viewSide / Math.max(width, height))
    const { canvas, context } = canvasOf(Math.round(width * scale), Math.round(height * scale))
    const [left, top] = [view.left * bitmap.width, view.top * bitmap.height]
    context.drawImage(bitmap, left, top, width, height, 0, 0, canvas.width, canvas.height)
    found.push(...facesInPicture(await locate(context.getImageData(0, 0, canvas.width, canvas.height)), view))
  }
  bitmap.close()
  return surestFaces(found)
}

async function loadFinder(): Promise<(view: ImageData) => Promise<FoundFace[]>> {
  const [faceApi, { default: manifest }, model] = await Promise.all([
    import('@vladmandic/face-api'),
    import('@vladmandic/face-api/model/ssd_mobilenetv1_model-weights_manifest.json'),
    fetch(modelAddress).then((answer) => answer.arrayBuffer()),
  ])
  const { nets, tf, SsdMobilenetv1Options } = faceApi
  setWorkerEnvironment(faceApi)
  // Its types leave this out. The processor takes over where there is no graphics card for it.
  const { setBackend } = tf as unknown as { setBackend(name: string): Promise<boolean> }
  if (!(await setBackend('webgl'))) await setBackend('cpu')
  const weights = manifest.flatMap(({ weights }) => weights) as Parameters<typeof tf.io.decodeWeights>[1]
  nets.ssdMobilenetv1.loadFromWeightMap(tf.io.decodeWeights(model, weights))
  const options = new SsdMobilenetv1Options({ minConfidence: leastSureness })

  return async (view) => {
    const pixels = tf.browser.fromPixels(view)
    const found = await nets.ssdMobilenetv1.locateFaces(pixels, options)
    pixels.dispose()
    return found.map(({ score, relativeBox: { left, top, width, height } }) => ({
      ...{ left, top, width, height },
      sureness: score,
    }))
  }
}

/** The package asks for a page's elements, which a worker doesn't have. */
function setWorkerEnvironment({ env }: typeof FaceApi): void {
  class Missing {}
  const environment = {
    Canvas: OffscreenCanvas,
    CanvasRenderingContext2D: OffscreenCanvasRenderingContext2D,
    ImageData,
    Image: Missing,
    Video: Missing,
    createCanvasElement: () => new OffscreenCanvas(1, 1),
    createImageElement: () => new Missing(),
    createVideoElement: () => new Missing(),
    fetch,
  }
  env.setEnv(environment as unknown as FaceApi.Environment)
}
