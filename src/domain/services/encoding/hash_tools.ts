import { encodeUtf8, toHex } from '@/core/bytes'
import { Digest, type DigestName } from '@/core/digests'

export const md5 = digestOf('MD5')
export const sha1 = digestOf('SHA-1')
export const sha256 = digestOf('SHA-256')

/** Of the text in UTF-8, exactly as typed. */
function digestOf(name: DigestName) {
  return (text: string, uppercase: boolean): string => {
    const digest = toHex(new Digest(name).update(encodeUtf8(text)).finish())
    return uppercase ? digest.toUpperCase() : digest
  }
}
