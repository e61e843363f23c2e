import { randomInt } from 'node:crypto'
import type { ServiceContext } from '../context'
import { randomToken, tokenDigest } from '../secrets'
import { openDocument } from '../store'
import { AccountError, expiredLogin } from './account_error'

export interface Account {
  readonly id: string
  username?: string
  nickname?: string
  phone?: string
  email?: string
  avatar?: string
  /** Salted hash; absent until the user of a phone number sets a password. */
  password?: string
}

interface Login {
  readonly userId: string
  usedAt: number
}

const day = 24 * 60 * 60_000
const unusedLoginLife = 180 * day

export type Accounts = ReturnType<typeof openAccounts>

export function openAccounts(context: ServiceContext) {
  const data = openDocument(context, 'accounts.json', {
    accounts: [] as Account[],
    /** By the digest of the access token. */
    logins: {} as Record<string, Login>,
  })
  const { accounts, logins } = data.value

  const findByName = (name: string) => {
    const wanted = name.toLowerCase()
    return accounts.filter(({ username, phone, email }) =>
      [username, phone, email].some((known) => known?.toLowerCase() === wanted),
    )
  }

  const newId = (): string => {
    const id = String(randomInt(10_000_000, 100_000_000))
    return accounts.some((account) => account.id === id) ? newId() : id
  }

  /** The user of a login that is still good. */
  const userOf = (login: string) => {
    const found = logins[login]
    return found && found.usedAt > Date.now() - unusedLoginLife ? found.userId : undefined
  }

  return {
    /** Every account that a user may mean by a name: user name, phone number or e-mail address. */
    findByName,
    userOf,

    /** Also refuses the second of two registrations that run at once. */
    create(fields: Omit<Account, 'id'>): Promise<Account> {
      return data.change(() => {
        if (fields.username && findByName(fields.username).length > 0) throw new AccountError('账号已存在')
        const account: Account = { id: newId(), ...fields }
        accounts.push(account)
        return account
      })
    },

    findByPhone: (phone: string) => accounts.find((account) => account.phone === phone),
    findByEmail: (email: string) => accounts.find((account) => account.email === email),

    update(account: Account, fields: Partial<Omit<Account, 'id'>>): Promise<void> {
      return data.change(() => {
        Object.assign(account, fields)
      })
    },

    /** Signs a user in and gives the access token, which is stored nowhere on this side. */
    logIn(account: Account): Promise<string> {
      return data.change(() => {
        for (const login of Object.keys(logins)) if (!userOf(login)) delete logins[login]
        const token = randomToken()
        logins[tokenDigest(token)] = { userId: account.id, usedAt: Date.now() }
        return token
      })
    },

    /** The account that an access token belongs to. */
    async owner(token: string): Promise<Account> {
      const digest = tokenDigest(token)
      const userId = userOf(digest)
      const account = accounts.find(({ id }) => id === userId)
      const login = logins[digest]
      if (!account || !login) throw expiredLogin()
      if (login.usedAt < Date.now() - day) await data.change(() => Object.assign(login, { usedAt: Date.now() }))
      return account
    },

    /** Ends every login of a user, except the one with the token when one is given. */
    logOut({ id }: Account, exceptToken = ''): Promise<void> {
      const kept = tokenDigest(exceptToken)
      return data.change(() => {
        for (const [login, { userId }] of Object.entries(logins)) {
          if (userId === id && login !== kept) delete logins[login]
        }
      })
    },

    remove({ id }: Account): Promise<void> {
      return data.change(() => {
        accounts.splice(0, accounts.length, ...accounts.filter((account) => account.id !== id))
        for (const [login, { userId }] of Object.entries(logins)) if (userId === id) delete logins[login]
      })
    },
  }
}
