import { closeSync, openSync, readSync, statSync } from 'node:fs'

/** A file on the disk in the form that FFmpeg's core mounts: it reads only what it needs, and at once. */
export function diskFile(path: string): File {
  const { size } = statSync(path)
  const slice = (from: number, to: number) => {
    const bytes = new Uint8Array(Math.max(0, Math.min(to, size) - from))
    const file = openSync(path, 'r')
    try {
      readSync(file, bytes, 0, bytes.length, from)
    } finally {
      closeSync(file)
    }
    return { bytes, size: bytes.length }
  }
  return Object.defineProperties(new File([], ''), { size: { value: size }, slice: { value: slice } })
}
