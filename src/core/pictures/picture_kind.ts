const kinds = [
  [/^\xff\xd8\xff/, 'jpg', 'image/jpeg'],
  [/^\x89PNG/, 'png', 'image/png'],
  [/^GIF8/, 'gif', 'image/gif'],
  [/^RIFF.{4}WEBP/s, 'webp', 'image/webp'],
] as const

/** What a downloaded picture is, by its first bytes: addresses and headers are often wrong. */
export function pictureKind(bytes: Uint8Array): { readonly extension: string; readonly mimeType: string } {
  const start = String.fromCharCode(...bytes.subarray(0, 12))
  const [, extension = 'jpg', mimeType = 'image/jpeg'] = kinds.find(([beginning]) => beginning.test(start)) ?? []
  return { extension, mimeType }
}
