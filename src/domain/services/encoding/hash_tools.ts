import { md5 as md5Digest, sha1 as sha1Digest } from '@noble/hashes/legacy.js'
import { sha256 as sha256Digest } from '@noble/hashes/sha2.js'
import { encodeUtf8, toHex } from '@/core/bytes'

export const md5 = digestBy(md5Digest)
export const sha1 = digestBy(sha1Digest)
export const sha256 = digestBy(sha256Digest)

/** Of the text in UTF-8, exactly as typed. */
function digestBy(algorithm: (bytes: Uint8Array) => Uint8Array) {
  return (text: string, uppercase: boolean): string => {
    const digest = toHex(algorithm(encodeUtf8(text)))
    return uppercase ? digest.toUpperCase() : digest
  }
}
