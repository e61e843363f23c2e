import { toHex } from '@/core/bytes'
import { Digest, type DigestName } from '@/core/digests'
import { piecesOfFile } from '@/core/read_file'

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
