import { FormatError } from './errors'

/** The bytes of a file that the user chose, or those from one place to another. */
export async function readBytes(file: File, from = 0, to = file.size): Promise<Uint8Array<ArrayBuffer>> {
  try {
    return new Uint8Array(await file.slice(from, to).arrayBuffer())
  } catch {
    throw new FormatError(`${file.name} 读不出来，请确认文件仍在手机上，再重新选择`)
  }
}
