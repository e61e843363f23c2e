import createFFmpegCore, { type FfmpegCore } from '@ffmpeg/core'

/** A fresh core from the code that `compiledCore` gives. */
export function openCore(code: WebAssembly.Module): Promise<FfmpegCore> {
  return new Promise((resolve, reject) => {
    createFFmpegCore({
      instantiateWasm(imports, receive) {
        WebAssembly.instantiate(code, imports).then((instance) => receive(instance, code), reject)
        return {}
      },
    }).then(resolve, reject)
  })
}
