import type { FfmpegCore } from '@ffmpeg/core'

const usualPartBytes = 2 ** 24

/**
 * Takes over what the core writes into a file, part by part, so that the browser may put it on the disk: the core would keep
 * it in memory, where hours of sound don't fit. The first part stays at hand, because a file's header is completed last.
 */
export function takenOutput({ FS }: FfmpegCore, path: string, partBytes = usualPartBytes) {
  const first = new Uint8Array(partBytes)
  const parts: (Uint8Array<ArrayBuffer> | Blob)[] = [first]
  const partAt = (index: number): Uint8Array => {
    const before = parts[index - 1]
    if (index === parts.length && before) {
      if (before !== first) parts[index - 1] = new Blob([before])
      parts.push(new Uint8Array(partBytes))
    }
    const part = parts[index]
    if (part instanceof Uint8Array) return part
    throw new Error('this part of the file is handed over')
  }

  FS.writeFile(path, '')
  const { node } = FS.lookupPath(path)
  node.stream_ops = {
    ...node.stream_ops,
    write(_, memory, offset, length, position) {
      for (let done = 0; done < length; ) {
        const at = (position + done) % partBytes
        const piece = memory.subarray(offset + done, offset + Math.min(length, done + partBytes - at))
        partAt(Math.floor((position + done) / partBytes)).set(piece, at)
        done += piece.length
      }
      node.usedBytes = Math.max(node.usedBytes, position + length)
      return length
    },
  }
  return {
    beginning: () => first.subarray(0, node.usedBytes),
    content: (from = 0) => new Blob(parts).slice(from, node.usedBytes),
    size: () => node.usedBytes,
  }
}
