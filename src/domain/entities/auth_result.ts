import type { PlainObject } from '@/core/plain_object'

/** What a sign-in gives. */
export interface AuthResult {
  readonly accessToken: string
  readonly userId?: string
  readonly nickname?: string
  /** The account service's whole answer; empty when the token came from elsewhere. */
  readonly raw: PlainObject
}
