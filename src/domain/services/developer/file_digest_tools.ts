import { md5, sha1 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { toHex } from '@/core/bytes'
import { piecesOfFile, readBytes } from '@/core/read_file'

const algorithms = { MD5: md5, 'SHA-1': sha1, 'SHA-256': sha256 }

export type DigestName = keyof typeof algorithms

/**
 * Whether a file has the digest that its maker names: alone, or among those of other algorithms and files, as sites and
 * checksum files list them. When there is none of the same length, the algorithm of the one that is there is named.
 */
export function compareDigest(
  digest: string,
  expected: string,
): { matched: boolean; isKnown: boolean; other?: DigestName } {
  const matched = expected.toLowerCase().includes(digest)
  const given = (expected.match(/[\da-f]{32,}/gi) ?? []).map(({ length }) => digestOfLength.get(length))
  const isSameKind = matched || given.includes(digestOfLength.get(digest.length))
  const other = isSameKind ? undefined : given.find((name) => name !== undefined)
  return { matched, isKnown: isSameKind || other !== undefined, other }
}

const digestOfLength = new Map<number, DigestName>([
  [32, 'MD5'],
  [40, 'SHA-1'],
  [64, 'SHA-256'],
])

/** Up to this size a phone can hold a file twice, as it must for the browser's own digests. */
const largestWhole = 64 * 1024 * 1024

/** In lower-case hexadecimal. A large file is never whole in memory. */
export async function digestFile(file: File, name: DigestName, report: (done: number) => void): Promise<string> {
  // They are several times as quick, but leave out MD5, and only secure pages have them.
  const { subtle } = crypto
  if (subtle && name !== 'MD5' && file.size <= largestWhole) {
    return toHex(new Uint8Array(await subtle.digest(name, await readBytes(file))))
  }
  const digest = algorithms[name].create()
  let done = 0
  for await (const piece of piecesOfFile(file)) {
    digest.update(piece)
    done += piece.length
    report(done / file.size)
  }
  return toHex(digest.digest())
}
