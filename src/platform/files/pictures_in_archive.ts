const types: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  gif: 'image/gif',
}

/** Browsers hand over no more at once. */
const mostShared = 10
const mostBytes = 50 * 1024 * 1024

/**
 * The pictures of an archive that holds nothing else: to the apps of a phone one gives these, which take no archives. Their
 * content is only there when it is asked for.
 */
export async function picturesIn(archive: File, withContent: boolean): Promise<readonly File[] | undefined> {
  if (archive.type !== 'application/zip' || archive.size > mostBytes) return undefined
  const { unzipSync } = await import('fflate')
  const names: string[] = []
  const filter = ({ name }: { name: string }) => {
    names.push(name)
    return withContent
  }
  const contents = unzipSync(new Uint8Array(await archive.arrayBuffer()), { filter })
  const pictures = names.map((name) => {
    const type = types[name.split('.').at(-1) ?? '']
    return type && new File([(contents[name] as Uint8Array<ArrayBuffer>) ?? ''], name, { type })
  })
  const areAll = pictures.every((picture) => picture instanceof File)
  return areAll && pictures.length <= mostShared ? pictures : undefined
}
