export type DigestName = 'MD5' | 'SHA-1' | 'SHA-256'

interface Algorithm {
  /** The words that it begins with. */
  readonly start: readonly number[]
  readonly littleEndian: boolean
  /** Works the block at this place into the words. */
  readonly add: (words: Int32Array, data: DataView, at: number) => void
}

const blockSize = 64

/** The digest of data that comes in pieces, such as a large file. */
export class Digest {
  readonly #algorithm: Algorithm
  readonly #words: Int32Array
  readonly #block = new Uint8Array(blockSize)
  #length = 0

  constructor(name: DigestName) {
    this.#algorithm = algorithms[name]
    this.#words = Int32Array.from(this.#algorithm.start)
  }

  update(bytes: Uint8Array): this {
    const { add } = this.#algorithm
    const begun = this.#length % blockSize
    this.#length += bytes.length
    let at = 0
    if (begun > 0) {
      at = Math.min(blockSize - begun, bytes.length)
      this.#block.set(bytes.subarray(0, at), begun)
      if (begun + at < blockSize) return this
      add(this.#words, new DataView(this.#block.buffer), 0)
    }
    const data = new DataView(bytes.buffer, bytes.byteOffset, bytes.length)
    for (; at + blockSize <= bytes.length; at += blockSize) add(this.#words, data, at)
    this.#block.set(bytes.subarray(at))
    return this
  }

  /** Nothing can be added after it. */
  finish(): Uint8Array<ArrayBuffer> {
    const { littleEndian } = this.#algorithm
    const bits = BigInt(this.#length) * 8n
    // The byte 0x80, zeros up to the last 8 bytes of a block, and there the length.
    const end = new Uint8Array(blockSize - ((this.#length + 8) % blockSize) + 8)
    end[0] = 0x80
    new DataView(end.buffer).setBigUint64(end.length - 8, bits, littleEndian)
    this.update(end)
    const digest = new DataView(new ArrayBuffer(this.#words.byteLength))
    for (const [at, word] of this.#words.entries()) digest.setInt32(4 * at, word, littleEndian)
    return new Uint8Array(digest.buffer)
  }
}

const md5Turns = Int32Array.of(7, 12, 17, 22, 5, 9, 14, 20, 4, 11, 16, 23, 6, 10, 15, 21)
const md5Constants = Int32Array.from({ length: 64 }, (_, step) => Math.abs(Math.sin(step + 1)) * 2 ** 32)

/** RFC 1321 */
function addToMd5(words: Int32Array, data: DataView, at: number): void {
  let a = at32(words, 0)
  let b = at32(words, 1)
  let c = at32(words, 2)
  let d = at32(words, 3)
  for (let step = 0; step < 64; step++) {
    const round = step >> 4
    let mixed: number
    let from: number
    if (round === 0) {
      mixed = (b & c) | (~b & d)
      from = step
    } else if (round === 1) {
      mixed = (d & b) | (~d & c)
      from = 5 * step + 1
    } else if (round === 2) {
      mixed = b ^ c ^ d
      from = 3 * step + 5
    } else {
      mixed = c ^ (b | ~d)
      from = 7 * step
    }
    const sum = (a + mixed + at32(md5Constants, step) + data.getInt32(at + 4 * (from & 15), true)) | 0
    a = d
    d = c
    c = b
    b = (b + turnLeft(sum, at32(md5Turns, 4 * round + (step & 3)))) | 0
  }
  words[0] = at32(words, 0) + a
  words[1] = at32(words, 1) + b
  words[2] = at32(words, 2) + c
  words[3] = at32(words, 3) + d
}

/** FIPS 180-4, with its words a to e. */
function addToSha1(words: Int32Array, data: DataView, at: number): void {
  for (let step = 0; step < 16; step++) schedule[step] = data.getInt32(at + 4 * step)
  for (let step = 16; step < 80; step++) {
    const near = at32(schedule, step - 3) ^ at32(schedule, step - 8)
    schedule[step] = turnLeft(near ^ at32(schedule, step - 14) ^ at32(schedule, step - 16), 1)
  }
  let a = at32(words, 0)
  let b = at32(words, 1)
  let c = at32(words, 2)
  let d = at32(words, 3)
  let e = at32(words, 4)
  for (let step = 0; step < 80; step++) {
    let mixed: number
    if (step < 20) mixed = (((b & c) | (~b & d)) + 0x5a827999) | 0
    else if (step < 40) mixed = ((b ^ c ^ d) + 0x6ed9eba1) | 0
    else if (step < 60) mixed = (((b & c) | (b & d) | (c & d)) + 0x8f1bbcdc) | 0
    else mixed = ((b ^ c ^ d) + 0xca62c1d6) | 0
    const next = (turnLeft(a, 5) + mixed + e + at32(schedule, step)) | 0
    e = d
    d = c
    c = turnLeft(b, 30)
    b = a
    a = next
  }
  words[0] = at32(words, 0) + a
  words[1] = at32(words, 1) + b
  words[2] = at32(words, 2) + c
  words[3] = at32(words, 3) + d
  words[4] = at32(words, 4) + e
}

const primes = [2]
for (let number = 3; primes.length < 64; number += 2) {
  if (primes.every((prime) => number % prime)) primes.push(number)
}
const fraction = (value: number) => (value % 1) * 2 ** 32
const sha256Constants = Int32Array.from(primes, (prime) => fraction(Math.cbrt(prime)))

/** FIPS 180-4, with its words a to h. */
function addToSha256(words: Int32Array, data: DataView, at: number): void {
  for (let step = 0; step < 16; step++) schedule[step] = data.getInt32(at + 4 * step)
  for (let step = 16; step < 64; step++) {
    const early = at32(schedule, step - 15)
    const late = at32(schedule, step - 2)
    schedule[step] =
      at32(schedule, step - 16) +
      (turnLeft(early, 25) ^ turnLeft(early, 14) ^ (early >>> 3)) +
      at32(schedule, step - 7) +
      (turnLeft(late, 15) ^ turnLeft(late, 13) ^ (late >>> 10))
  }
  let a = at32(words, 0)
  let b = at32(words, 1)
  let c = at32(words, 2)
  let d = at32(words, 3)
  let e = at32(words, 4)
  let f = at32(words, 5)
  let g = at32(words, 6)
  let h = at32(words, 7)
  // Eight steps are written out: after them every word is back in its own variable, and none had to move.
  for (let step = 0; step < 64; step += 8) {
    h += at32(sha256Constants, step) + at32(schedule, step)
    h += (turnLeft(e, 26) ^ turnLeft(e, 21) ^ turnLeft(e, 7)) + (g ^ (e & (f ^ g)))
    d = (d + h) | 0
    h = (h + (turnLeft(a, 30) ^ turnLeft(a, 19) ^ turnLeft(a, 10)) + ((a & b) | (c & (a | b)))) | 0
    g += at32(sha256Constants, step + 1) + at32(schedule, step + 1)
    g += (turnLeft(d, 26) ^ turnLeft(d, 21) ^ turnLeft(d, 7)) + (f ^ (d & (e ^ f)))
    c = (c + g) | 0
    g = (g + (turnLeft(h, 30) ^ turnLeft(h, 19) ^ turnLeft(h, 10)) + ((h & a) | (b & (h | a)))) | 0
    f += at32(sha256Constants, step + 2) + at32(schedule, step + 2)
    f += (turnLeft(c, 26) ^ turnLeft(c, 21) ^ turnLeft(c, 7)) + (e ^ (c & (d ^ e)))
    b = (b + f) | 0
    f = (f + (turnLeft(g, 30) ^ turnLeft(g, 19) ^ turnLeft(g, 10)) + ((g & h) | (a & (g | h)))) | 0
    e += at32(sha256Constants, step + 3) + at32(schedule, step + 3)
    e += (turnLeft(b, 26) ^ turnLeft(b, 21) ^ turnLeft(b, 7)) + (d ^ (b & (c ^ d)))
    a = (a + e) | 0
    e = (e + (turnLeft(f, 30) ^ turnLeft(f, 19) ^ turnLeft(f, 10)) + ((f & g) | (h & (f | g)))) | 0
    d += at32(sha256Constants, step + 4) + at32(schedule, step + 4)
    d += (turnLeft(a, 26) ^ turnLeft(a, 21) ^ turnLeft(a, 7)) + (c ^ (a & (b ^ c)))
    h = (h + d) | 0
    d = (d + (turnLeft(e, 30) ^ turnLeft(e, 19) ^ turnLeft(e, 10)) + ((e & f) | (g & (e | f)))) | 0
    c += at32(sha256Constants, step + 5) + at32(schedule, step + 5)
    c += (turnLeft(h, 26) ^ turnLeft(h, 21) ^ turnLeft(h, 7)) + (b ^ (h & (a ^ b)))
    g = (g + c) | 0
    c = (c + (turnLeft(d, 30) ^ turnLeft(d, 19) ^ turnLeft(d, 10)) + ((d & e) | (f & (d | e)))) | 0
    b += at32(sha256Constants, step + 6) + at32(schedule, step + 6)
    b += (turnLeft(g, 26) ^ turnLeft(g, 21) ^ turnLeft(g, 7)) + (a ^ (g & (h ^ a)))
    f = (f + b) | 0
    b = (b + (turnLeft(c, 30) ^ turnLeft(c, 19) ^ turnLeft(c, 10)) + ((c & d) | (e & (c | d)))) | 0
    a += at32(sha256Constants, step + 7) + at32(schedule, step + 7)
    a += (turnLeft(f, 26) ^ turnLeft(f, 21) ^ turnLeft(f, 7)) + (h ^ (f & (g ^ h)))
    e = (e + a) | 0
    a = (a + (turnLeft(b, 30) ^ turnLeft(b, 19) ^ turnLeft(b, 10)) + ((b & c) | (d & (b | c)))) | 0
  }
  words[0] = at32(words, 0) + a
  words[1] = at32(words, 1) + b
  words[2] = at32(words, 2) + c
  words[3] = at32(words, 3) + d
  words[4] = at32(words, 4) + e
  words[5] = at32(words, 5) + f
  words[6] = at32(words, 6) + g
  words[7] = at32(words, 7) + h
}

// What follows, and the words in variables of their own, is three times as fast as arrays made for each block.
const schedule = new Int32Array(80)

function at32(words: Int32Array, at: number): number {
  return words[at] as number
}

function turnLeft(word: number, bits: number): number {
  return (word << bits) | (word >>> (32 - bits))
}

const md5Start = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476]
const algorithms: Readonly<Record<DigestName, Algorithm>> = {
  MD5: { start: md5Start, littleEndian: true, add: addToMd5 },
  'SHA-1': { start: [...md5Start, 0xc3d2e1f0], littleEndian: false, add: addToSha1 },
  'SHA-256': {
    start: primes.slice(0, 8).map((prime) => fraction(Math.sqrt(prime))),
    littleEndian: false,
    add: addToSha256,
  },
}
