import { FormatError } from './errors'

/** The bytes of a file that the user chose. */
export async function readBytes(file: File): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await file.arrayBuffer().catch(() => refuse(file)))
}

/** The same piece by piece, for files of any size: the browser reads on while one is worked in. */
export async function* piecesOfFile(file: File): AsyncGenerator<Uint8Array<ArrayBuffer>> {
  const reader = file.stream().getReader()
  for (;;) {
    const { value } = await reader.read().catch(() => refuse(file))
    if (!value) return
    yield value
  }
}

function refuse({ name }: File): never {
  throw new FormatError(`${name} 读不出来，请确认文件仍在手机上，再重新选择`)
}
