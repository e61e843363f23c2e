declare module '@ffmpeg/core' {
  /** A file in the core's memory. */
  interface FileNode {
    usedBytes: number
    stream_ops: {
      /** Gives how many bytes of the memory were written. */
      write(stream: object, memory: Int8Array, offset: number, length: number, position: number): number
    }
  }

  export interface FfmpegCore {
    /** Gives FFmpeg's return code. */
    exec(...args: readonly string[]): number
    ffprobe(...args: readonly string[]): number
    reset(): void
    setLogger(listen: (line: { type: 'stdout' | 'stderr'; message: string }) => void): void
    /** `time` is that of the newest picture or sound written, in microseconds. */
    setProgress(listen: (progress: { time: number }) => void): void
    readonly FS: {
      readonly filesystems: { readonly WORKERFS: unknown }
      mkdir(path: string): void
      mount(type: unknown, options: { blobs: readonly { name: string; data: Blob }[] }, path: string): void
      readFile(path: string): Uint8Array<ArrayBuffer>
      writeFile(path: string, content: string | Uint8Array): void
      unlink(path: string): void
      stat(path: string): { size: number }
      lookupPath(path: string): { node: FileNode }
      analyzePath(path: string): { exists: boolean }
    }
  }

  export default function createFFmpegCore(options: {
    instantiateWasm(
      imports: WebAssembly.Imports,
      receive: (instance: WebAssembly.Instance, code: WebAssembly.Module) => void,
    ): object
  }): Promise<FfmpegCore>
}
