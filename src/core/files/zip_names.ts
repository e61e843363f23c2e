import { bytesOf, joinBytes } from '../bytes'
import { crc32 } from '../crc32'
import { likelyEncodings } from '../text_encoding'

export interface StoredName {
  readonly bytes: Uint8Array
  /** Marked as such. */
  readonly isUtf8: boolean
  /** Some programs keep the name once more in UTF-8, behind a version and the checksum of the other. */
  readonly inUnicode: DataView | undefined
}

const lineBreak = Uint8Array.of(10)

/** The names of one archive were mostly written on one system: those that don't say their code are judged together. */
export function textsOfNames(names: readonly StoredName[]): string[] {
  const certain = names.map(certainText)
  const others = names.filter((_, at) => certain[at] === undefined)
  const joined = joinBytes(others.flatMap(({ bytes }) => [bytes, lineBreak]))
  const encodings = likelyEncodings(joined).filter((encoding) => !encoding.startsWith('utf-16'))
  return names.map(({ bytes }, at) => {
    if (certain[at] !== undefined) return certain[at]
    for (const encoding of encodings) {
      try {
        return new TextDecoder(encoding, { fatal: true }).decode(bytes)
      } catch {}
    }
    return new TextDecoder('gb18030').decode(bytes)
  })
}

function certainText({ bytes, isUtf8, inUnicode }: StoredName): string | undefined {
  if (inUnicode && inUnicode.byteLength > 5 && inUnicode.getUint32(1, true) === crc32(bytes)) {
    return new TextDecoder().decode(bytesOf(inUnicode, 5, inUnicode.byteLength))
  }
  return isUtf8 || bytes.every((byte) => byte < 0x80) ? new TextDecoder().decode(bytes) : undefined
}
