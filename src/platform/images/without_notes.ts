/** Browsers write a colour profile of their own into every JPEG. */
export async function withoutNotes(jpeg: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  const kept = [jpeg.subarray(0, 2)]
  let at = 2
  for (let marker = jpeg[at + 1] ?? 0; marker !== 0xda; marker = jpeg[at + 1] ?? 0) {
    const end = at + 2 + ((jpeg[at + 2] ?? 0) << 8) + (jpeg[at + 3] ?? 0)
    if (marker <= 0xe0 || marker > 0xef) kept.push(jpeg.subarray(at, end))
    at = end
  }
  return new Uint8Array(await new Blob([...kept, jpeg.subarray(at)]).arrayBuffer())
}
