import { isPlainObject } from '@/core/plain_object'

/** How often the wooden fish was struck, as it is stored. Throws when it is not of this form. */
export function decode(text: string): number {
  const stored: unknown = JSON.parse(text)
  if (!isPlainObject(stored)) throw new Error('not a record')
  const merit = stored.merit ?? 0
  if (typeof merit !== 'number') throw new Error('not a number')
  return Math.trunc(merit)
}

export function encode(merit: number): string {
  return JSON.stringify({ merit })
}
