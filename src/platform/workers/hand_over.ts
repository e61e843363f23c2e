const handedOver = new WeakSet<object>()

/**
 * Marks an argument whose pixels, buffers, bitmaps or canvases go to the worker without being copied. The caller's own
 * are empty afterwards.
 */
export function handOver<T extends object>(value: T): T {
  handedOver.add(value)
  return value
}

export function isHandedOver(value: unknown): boolean {
  return typeof value === 'object' && value !== null && handedOver.has(value)
}

const kinds = ['ArrayBuffer', 'ImageBitmap', 'OffscreenCanvas', 'VideoFrame', 'AudioData', 'ReadableStream']

/** What a message can hand over instead of copying it: the value itself, its parts and their parts. */
export function transferablesOf(value: unknown): Transferable[] {
  return [...new Set(search(value, 2))]
}

function search(value: unknown, depth: number): Transferable[] {
  if (typeof value !== 'object' || value === null) return []
  if (ArrayBuffer.isView(value)) return search(value.buffer, 0)
  if (value instanceof ImageData) return search(value.data, 0)
  if (isTransferable(value)) return [value]
  return depth > 0 ? Object.values(value).flatMap((part) => search(part, depth - 1)) : []
}

function isTransferable(value: object): value is Transferable {
  return kinds.includes(value.constructor?.name)
}
