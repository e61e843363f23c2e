import { FormatError } from '@/core/errors'

/** One element of a DER structure (X.690). */
interface DerElement {
  /** Its class, whether it holds other elements, and its number, in one byte. */
  readonly tag: number
  readonly content: Uint8Array
  /** With its tag and length. */
  readonly size: number
}

/** The element that the bytes begin with. */
export function readDer(bytes: Uint8Array): DerElement {
  const [tag = 0, first = 0] = bytes
  const lengthBytes = first < 128 ? 0 : first - 128
  const start = 2 + lengthBytes
  const length = first < 128 ? first : bytes.subarray(2, start).reduce((sum, byte) => sum * 256 + byte, 0)
  const size = start + length
  // Numbers of several bytes belong to no element of a certificate, and 128 to a length that isn't given.
  if ((tag & 31) === 31 || first === 128 || lengthBytes > 4 || size > bytes.length) throw invalidDer()
  return { tag, content: bytes.subarray(start, size), size }
}

/** All elements inside, those that hold others before what they hold. */
export function* elementsIn(content: Uint8Array, holdsOthers: (tag: number) => boolean): Generator<DerElement> {
  const waiting = [content]
  for (let rest = waiting.pop(); rest; rest = waiting.pop()) {
    if (rest.length === 0) continue
    const element = readDer(rest)
    yield element
    waiting.push(rest.subarray(element.size))
    if (holdsOthers(element.tag)) waiting.push(element.content)
  }
}

/** "2.5.4.3" */
export function objectIdentifier(content: Uint8Array): string {
  const arcs: bigint[] = []
  let arc = 0n
  for (const byte of content) {
    arc = arc * 128n + BigInt(byte & 127)
    if (byte >= 128) continue
    arcs.push(arc)
    arc = 0n
  }
  const [first, ...others] = arcs
  if (first === undefined || (content.at(-1) ?? 0) >= 128) throw invalidDer()
  const root = first < 80n ? first / 40n : 2n
  return [root, first - root * 40n, ...others].join('.')
}

export function invalidDer(): FormatError {
  return new FormatError('证书 DER 数据无效')
}
