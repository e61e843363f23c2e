const kinds = [
  [/^\xff\xd8\xff/, 'jpg', 'image/jpeg'],
  [/^\x89PNG/, 'png', 'image/png'],
  [/^GIF8/, 'gif', 'image/gif'],
  [/^RIFF.{4}WEBP/s, 'webp', 'image/webp'],
] as const

export interface PictureKind {
  readonly extension: string
  readonly mimeType: string
}

/** What a downloaded picture is, by its first bytes: addresses and headers are often wrong. */
export function pictureKindOf(bytes: Uint8Array): PictureKind | undefined {
  const start = String.fromCharCode(...bytes.subarray(0, 12))
  const [, extension, mimeType] = kinds.find(([beginning]) => beginning.test(start)) ?? []
  return extension && { extension, mimeType }
}

/** The same for what is a picture for certain. */
export function pictureKind(bytes: Uint8Array): PictureKind {
  return pictureKindOf(bytes) ?? { extension: 'jpg', mimeType: 'image/jpeg' }
}
