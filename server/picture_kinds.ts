/** Pictures that the server shows again, known by their first bytes. SVG is none of them, because it can carry scripts. */
const pictureKinds = [
  { extension: 'png', type: 'image/png', starts: /^\x89PNG\r\n/ },
  { extension: 'jpg', type: 'image/jpeg', starts: /^\xff\xd8\xff/ },
  { extension: 'gif', type: 'image/gif', starts: /^GIF8[79]a/ },
  { extension: 'webp', type: 'image/webp', starts: /^RIFF.{4}WEBP/s },
  // Texts can begin with "BM" too: the second header's length, a character here, is one of seven.
  { extension: 'bmp', type: 'image/bmp', starts: /^BM.{12}[\f(48@l|]\0{3}/s },
]

/** What a picture's file name ends with; undefined when it is no picture. */
export function pictureExtension(bytes: Uint8Array): string | undefined {
  const start = Buffer.from(bytes.subarray(0, 18)).toString('latin1')
  return pictureKinds.find(({ starts }) => starts.test(start))?.extension
}

/** The type that a picture stored under this name is sent with. */
export function pictureType(name: string): string | undefined {
  return pictureKinds.find(({ extension }) => name.endsWith(`.${extension}`))?.type
}
