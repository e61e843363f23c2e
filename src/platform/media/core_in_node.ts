import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { FfmpegCore } from '@ffmpeg/core'
import { openCore } from './open_core'

const code = new WebAssembly.Module(readFileSync(createRequire(import.meta.url).resolve('@ffmpeg/core/wasm')))

/** A piece of a file as the core reads it: workers read files at once, Node only later. */
interface Piece {
  readonly size: number
  readonly bytes: Uint8Array
}

// The core believes that it runs in a worker.
Object.assign(globalThis, {
  self: globalThis,
  location: { href: 'http://localhost/' },
  FileReaderSync: class {
    readAsArrayBuffer = ({ bytes }: Piece) => bytes
  },
})

/** The same core for the local server and for tests. */
export function coreInNode(): Promise<FfmpegCore> {
  return openCore(code)
}

/** A file that the core can read in Node. */
export function fileInNode(name: string, content: Uint8Array): File {
  const slice = (from: number, to: number): Piece => {
    const bytes = content.slice(from, to)
    return { bytes, size: bytes.length }
  }
  return Object.defineProperties(new File([], name), { size: { value: content.length }, slice: { value: slice } })
}
