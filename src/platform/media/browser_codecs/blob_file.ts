import { StreamTarget, type StreamTargetChunk } from 'mediabunny'

/** Collects a written file as a blob, which browsers keep on the disk once it grows large. */
export class BlobFile {
  private written = new Blob()

  readonly target = new StreamTarget(
    new WritableStream<StreamTargetChunk>({
      write: ({ data, position }) => {
        const before = this.written.slice(0, position)
        this.written = new Blob([before, data, this.written.slice(position + data.byteLength)])
      },
    }),
    { chunked: true },
  )

  asType(type: string): Blob {
    return this.written.slice(0, this.written.size, type)
  }
}
