declare module 'omggif' {
  interface FrameInfo {
    readonly x: number
    readonly y: number
    readonly width: number
    readonly height: number
    readonly delay: number
    readonly disposal: number
  }
  export class GifReader {
    constructor(bytes: Uint8Array)
    readonly width: number
    readonly height: number
    numFrames(): number
    loopCount(): number | null
    frameInfo(frame: number): FrameInfo
    decodeAndBlitFrameRGBA(frame: number, pixels: Uint8Array | Uint8ClampedArray): void
  }
}
