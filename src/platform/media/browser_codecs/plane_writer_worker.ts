import { inPlanes } from './plane_writer'

addEventListener('message', ({ data }: MessageEvent<VideoFrame>) => {
  const picture = inPlanes(data)
  postMessage(picture, { transfer: [picture] })
})
