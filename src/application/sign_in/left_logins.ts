import { ProtectedStorage } from '@/platform/storage/protected_storage'

const key = 'left_logins_v1'

/** Ends a login that the user has left, without a network as soon as there is one. */
export async function leaveLogin(token: string): Promise<void> {
  await change((tokens) => [...tokens, token])
  await end(token)
}

/** Ends those that the account service hasn't heard of yet. */
export async function endLeftLogins(): Promise<void> {
  await Promise.all(tokensIn(await ProtectedStorage.read(key)).map(end))
}

async function end(token: string): Promise<void> {
  try {
    const { logout } = await import('@/data/remote/auth_api')
    await logout(token)
    await change((tokens) => tokens.filter((other) => other !== token))
  } catch (error) {
    console.debug('[auth] 登录尚未在服务器上结束：', error)
  }
}

async function change(edit: (tokens: readonly string[]) => readonly string[]): Promise<void> {
  const changing = ProtectedStorage.update(key, (text) => {
    const tokens = edit(tokensIn(text))
    return tokens.length > 0 ? JSON.stringify(tokens) : ''
  })
  await changing.catch((error) => console.debug('[auth] ', error))
}

function tokensIn(text: string | undefined): readonly string[] {
  return text ? JSON.parse(text) : []
}
