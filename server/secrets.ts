import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto'

/** A text that nobody can guess, for tokens and addresses. */
export function randomToken(): string {
  return randomBytes(32).toString('base64url')
}

/** Tokens are stored only in this form. They are random, so a plain digest is enough. */
export function tokenDigest(token: string): string {
  return createHash('sha256').update(token).digest('hex')
}

interface Cost {
  readonly N: number
  readonly r: number
  readonly p: number
}

const cost: Cost = { N: 2 ** 14, r: 8, p: 5 }

/** Salted; the costs are kept with the hash, so that they can be raised without locking anybody out. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16)
  const hash = await derive(password, salt, cost)
  return [cost.N, cost.r, cost.p, salt.toString('base64'), hash.toString('base64')].join(':')
}

export async function passwordMatches(password: string, stored: string): Promise<boolean> {
  const [N, r, p, salt = '', hash = ''] = stored.split(':')
  const expected = Buffer.from(hash, 'base64')
  const given = await derive(password, Buffer.from(salt, 'base64'), { N: Number(N), r: Number(r), p: Number(p) })
  return expected.length === given.length && timingSafeEqual(expected, given)
}

function derive(password: string, salt: Buffer, options: Cost): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    scrypt(password, salt, 32, { ...options, maxmem: 256 * options.N * options.r }, (error, key) =>
      error ? reject(error) : resolve(key),
    )
  })
}
