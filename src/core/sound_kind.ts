const kinds = [
  [/^(ID3|\xff[\xe2-\xe7\xf2-\xf7\xfa-\xff])/, 'mp3', 'audio/mpeg'],
  [/^.{4}ftyp/s, 'm4a', 'audio/mp4'],
  [/^\xff[\xf0\xf1\xf8\xf9]/, 'aac', 'audio/aac'],
  [/^OggS/, 'ogg', 'audio/ogg'],
  [/^RIFF.{4}WAVE/s, 'wav', 'audio/wav'],
  [/^fLaC/, 'flac', 'audio/flac'],
] as const

/** What a downloaded sound is, by its first bytes. Players refuse files that bear another kind's name. */
export function soundKind(bytes: Uint8Array): { readonly extension: string; readonly mimeType: string } {
  const start = String.fromCharCode(...bytes.subarray(0, 12))
  const [, extension = 'mp3', mimeType = 'audio/mpeg'] = kinds.find(([beginning]) => beginning.test(start)) ?? []
  return { extension, mimeType }
}
