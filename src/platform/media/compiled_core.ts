import wasmAddress from '@ffmpeg/core/wasm?url'
import { FormatError } from '@/core/errors'

let compiled: Promise<WebAssembly.Module> | undefined
let dropping: ReturnType<typeof setTimeout>
const keptMinutes = 3

/**
 * The code of FFmpeg's core, 32 MB. Compiling it takes longer than most runs, and what the browser has optimised in one
 * run serves the next: so it is kept for a while.
 */
export function compiledCore(): Promise<WebAssembly.Module> {
  clearTimeout(dropping)
  dropping = setTimeout(drop, keptMinutes * 60_000)
  compiled ??= WebAssembly.compileStreaming(fetch(wasmAddress)).catch(() => {
    drop()
    throw new FormatError('媒体处理组件没有载入，请检查网络后重试')
  })
  return compiled
}

function drop(): void {
  compiled = undefined
}
