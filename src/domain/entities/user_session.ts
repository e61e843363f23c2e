import { fromBase64, toBase64 } from '@/core/bytes'
import { avatarStorageDomain } from '@/core/env/build_settings'
import { FormatError } from '@/core/errors'
import { isPlainObject, type PlainObject } from '@/core/plain_object'

const profileFields = ['userId', 'displayName', 'username', 'phone', 'email', 'avatarUrl'] as const

export type UserProfile = { readonly [field in (typeof profileFields)[number]]?: string }

/** A login and what this device knows of its user. */
export interface UserSession extends UserProfile {
  readonly accessToken: string
  /** The picture uploaded last on this device: pages show it without loading it. */
  readonly avatarPreview?: Uint8Array<ArrayBuffer>
}

export function encodeSession({ accessToken, avatarPreview, ...profile }: UserSession): string {
  return JSON.stringify({
    accessToken,
    ...Object.fromEntries(profileFields.map((field) => [field, profile[field] ?? null])),
    avatarPreviewUserId: (avatarPreview && profile.userId) ?? null,
    avatarPreview: avatarPreview ? toBase64(avatarPreview) : null,
  })
}

/** Undefined when the record holds no login. Throws when it is no record at all. */
export function decodeSession(text: string): UserSession | undefined {
  const record: unknown = JSON.parse(text)
  if (!isPlainObject(record)) throw new FormatError('登录记录无效')
  const textOf = (key: string) => (record[key] == null ? undefined : String(record[key]))
  const accessToken = textOf('accessToken')
  if (!accessToken) return undefined
  const profile: UserProfile = Object.fromEntries(profileFields.map((field) => [field, textOf(field)]))
  const hasOwnPreview = textOf('avatarPreviewUserId') === profile.userId
  return {
    ...profile,
    accessToken,
    avatarUrl: normalizeAvatar(profile.avatarUrl),
    avatarPreview: hasOwnPreview ? decodePreview(textOf('avatarPreview')) : undefined,
  }
}

function decodePreview(text = ''): Uint8Array<ArrayBuffer> | undefined {
  try {
    return text === '' ? undefined : fromBase64(text)
  } catch {
    return undefined
  }
}

/** How the account service names the fields; the first name with a text counts. */
const serviceNames: { readonly [field in keyof UserProfile]-?: readonly string[] } = {
  userId: ['id', 'user_id', 'userId', 'uid'],
  displayName: ['nickname', 'display_name', 'displayName', 'name'],
  username: ['username'],
  phone: ['phone'],
  email: ['email'],
  avatarUrl: ['avatar', 'avatar_url'],
}

/** The fields that an answer of the account service carries, and only those. */
export function profileOf(data: PlainObject): UserProfile {
  const fields = profileFields.flatMap((field) => {
    const text = serviceNames[field].map((name) => String(data[name] ?? '').trim()).find((text) => text !== '')
    return text ? [[field, field === 'avatarUrl' ? normalizeAvatar(text) : text]] : []
  })
  return Object.fromEntries(fields)
}

/** A lasting, safe address: over HTTPS, and without the signature that object storages add for a few minutes. */
export function normalizeAvatar(url: string | undefined): string | undefined {
  if (!url) return undefined
  const secure = url.replace(/^http:/i, 'https:')
  const [, host = '', query] = /^https:\/\/([^/?#:]+)[^?#]*(\?[^#]+)?/i.exec(secure) ?? []
  const domain = avatarStorageDomain()
  const isStored = domain !== '' && host.toLowerCase().endsWith(`.${domain}`)
  return isStored && query ? secure.replace(/[?#].*$/s, '') : secure
}
