import { toHex } from '@/core/bytes'
import { Digest, type DigestName } from '@/core/digests'
import { piecesOfFile } from '@/core/read_file'
import { trim } from '@/core/text'

/**
 * Whether a file has the digest that its maker names, alone or in a line of a checksum file: "digest  name",
 * "SHA256 (name) = digest". One of another length speaks of another algorithm, which is named.
 */
export function compareDigest(digest: string, expected: string): { matched: boolean; other?: DigestName } {
  const [given = trim(expected)] = /\b[\da-f]{32,}\b/i.exec(expected) ?? []
  const other = given.length === digest.length ? undefined : digestOfLength.get(given.length)
  return { matched: given.toLowerCase() === digest, other }
}

const digestOfLength = new Map<number, DigestName>([
  [32, 'MD5'],
  [40, 'SHA-1'],
  [64, 'SHA-256'],
])

/** In lower-case hexadecimal. The file is never whole in memory. */
export async function digestFile(file: File, name: DigestName, report: (done: number) => void): Promise<string> {
  const digest = new Digest(name)
  let done = 0
  for await (const piece of piecesOfFile(file)) {
    digest.update(piece)
    done += piece.length
    report(done / file.size)
  }
  return toHex(digest.finish())
}
