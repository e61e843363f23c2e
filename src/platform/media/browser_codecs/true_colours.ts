import { VideoSample } from 'mediabunny'

export const isFirefox = navigator.userAgent.includes('Firefox')

/**
 * Firefox encodes pictures of red, green and blue, which its decoder gives, with the colours of BT.601 and calls them
 * BT.709. Planes it leaves as they are. Writing them takes longer than all the rest: three threads do it in turn.
 */
export async function inTrueColours(sample: VideoSample): Promise<VideoSample> {
  if (!isFirefox || !/^(RGB|BGR)/.test(sample.format ?? '')) return sample
  const writer = writers[next++ % 3] ?? planeWriter()
  if (!writers.includes(writer)) writers.push(writer)
  return new VideoSample(await writer(sample.toVideoFrame()))
}

const writers: ReturnType<typeof planeWriter>[] = []
let next = 0

/** A thread that answers in the order in which it is asked. */
function planeWriter() {
  const worker = new Worker(new URL('./plane_writer_worker.ts', import.meta.url), { type: 'module' })
  const waiting: { resolve(picture: VideoFrame): void; reject(error: Error): void }[] = []
  worker.onmessage = ({ data }: MessageEvent<VideoFrame>) => waiting.shift()?.resolve(data)
  worker.onerror = ({ message }) => {
    for (const { reject } of waiting.splice(0)) reject(new Error(message))
  }
  return (picture: VideoFrame): Promise<VideoFrame> =>
    new Promise((resolve, reject) => {
      waiting.push({ resolve, reject })
      worker.postMessage(picture, [picture])
    })
}
