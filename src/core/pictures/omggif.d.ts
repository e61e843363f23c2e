declare module 'omggif' {
  interface FrameOptions {
    readonly palette: readonly number[]
    readonly delay?: number
    readonly disposal?: number
    readonly transparent?: number
  }
  interface FrameInfo {
    readonly x: number
    readonly y: number
    readonly width: number
    readonly height: number
    readonly delay: number
    readonly disposal: number
  }
  export class GifWriter {
    constructor(into: Uint8Array, width: number, height: number, options?: { loop?: number })
    addFrame(x: number, y: number, width: number, height: number, pixels: Uint8Array, options: FrameOptions): number
    setOutputBuffer(into: Uint8Array): void
    getOutputBufferPosition(): number
    setOutputBufferPosition(at: number): void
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
