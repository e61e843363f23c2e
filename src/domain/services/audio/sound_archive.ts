import { Zip, ZipPassThrough } from 'fflate'

export interface ArchivedSound {
  readonly name: string
  readonly file: Blob
}

/**
 * Puts the files side by side into a ZIP archive, one after the other, so that only one of them is in memory. Sound hardly
 * gets smaller by packing: it is only stored.
 */
export async function archiveSounds(sounds: readonly ArchivedSound[]): Promise<Blob> {
  const parts: BlobPart[] = []
  const archive = new Zip((error, part) => {
    if (error) throw error
    parts.push(part as Uint8Array<ArrayBuffer>)
  })
  const names = new Set<string>()
  for (const { name, file } of sounds) {
    const entry = new ZipPassThrough(freeName(name, names))
    archive.add(entry)
    entry.push(new Uint8Array(await file.arrayBuffer()), true)
  }
  archive.end()
  return new Blob(parts, { type: 'application/zip' })
}

/** The second "a.wav" is "a (2).wav"; letters that differ only in case name the same file on many devices. */
function freeName(name: string, taken: Set<string>): string {
  const free = (count: number): string => {
    const tried = count === 1 ? name : name.replace(/(\.[^.]*)?$/, ` (${count})$1`)
    return taken.has(tried.toLowerCase()) ? free(count + 1) : tried
  }
  const found = free(1)
  taken.add(found.toLowerCase())
  return found
}
