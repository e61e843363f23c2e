import { type StoredFile, storedZip } from '@/core/stored_zip'

/** An archive of sounds, of which several may have come by the same name. */
export function archiveSounds(sounds: readonly StoredFile[]): Promise<Blob> {
  const names = new Set<string>()
  return storedZip(sounds.map(({ name, bytes }) => ({ name: freeName(name, names), bytes })))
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
