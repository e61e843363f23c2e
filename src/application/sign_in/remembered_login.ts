import { isPlainObject, textOf } from '@/core/plain_object'
import { ProtectedStorage } from '@/platform/storage/protected_storage'

const key = 'remembered_login_v1'

export interface RememberedLogin {
  readonly username: string
  readonly password: string
  /** Whose they are. */
  readonly userId?: string
}

/** The account and password that the user let this device keep. */
export async function readRememberedLogin(): Promise<RememberedLogin | undefined> {
  const record = parseRecord(await ProtectedStorage.read(key))
  if (!record) return undefined
  const { username, password, userId } = record
  return { username: textOf(username), password: textOf(password), userId: textOf(userId) || undefined }
}

/** Keeps these, or nothing, in the place of what was kept before. */
export function rememberLogin(login: RememberedLogin | undefined): Promise<void> {
  return ProtectedStorage.write(key, login ? JSON.stringify(login) : '')
}

function parseRecord(text = '') {
  try {
    const record: unknown = JSON.parse(text)
    return isPlainObject(record) ? record : undefined
  } catch {
    return undefined
  }
}
