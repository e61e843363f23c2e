import { randomInt } from 'node:crypto'
import type { ExpressionBuilder } from 'kysely'
import type { ServiceContext } from '../context'
import { type Database, isTaken, transaction } from '../database/database'
import type { Tables } from '../database/tables'
import { randomToken, tokenDigest } from '../secrets'
import { AccountError, expiredLogin } from './account_error'

export interface Account {
  readonly id: string
  readonly username?: string
  readonly nickname?: string
  readonly phone?: string
  readonly email?: string
  readonly avatar?: string
  /** Salted hash; absent until the user of a phone number sets a password. */
  readonly password?: string
}

type Fields = Partial<Omit<Account, 'id'>>

const day = 24 * 60 * 60_000
const unusedLoginLife = 180 * day

export type Accounts = ReturnType<typeof openAccounts>

export function openAccounts({ database }: ServiceContext) {
  /** Whom a user may mean by a name: first who proved that phone number or e-mail address, then who is called so. */
  const findByName = async (name: string): Promise<Account[]> => {
    const key = name.toLowerCase()
    const rows = await database
      .selectFrom('accounts')
      .selectAll()
      .where((is) => is.or([is('name_key', '=', key), is('phone', '=', key), is('email', '=', key)]))
      .execute()
    const isProved = ({ phone, email }: Row) => Number(phone === key || email === key)
    return rows.sort((one, other) => isProved(other) - isProved(one)).map(accountOf)
  }

  const findBy = async (column: 'phone' | 'email', value: string): Promise<Account | undefined> => {
    const row = await database.selectFrom('accounts').selectAll().where(column, '=', value).executeTakeFirst()
    return row && accountOf(row)
  }

  /** Also refuses the second of two registrations that run at once. */
  const create = async (fields: Fields): Promise<Account> => {
    const taken = '账号已存在'
    if (fields.username && (await findByName(fields.username)).length > 0) throw new AccountError(taken)
    const id = String(randomInt(10_000_000, 100_000_000))
    const adding = database.insertInto('accounts').values({ id, ...rowOf(fields) })
    const { numInsertedOrUpdatedRows: added } = await unlessTaken(
      adding.onConflict((found) => found.column('id').doNothing()).executeTakeFirstOrThrow(),
      taken,
    )
    return added ? { id, ...fields } : create(fields)
  }

  return {
    findByName,
    create,
    findByPhone: (phone: string) => findBy('phone', phone),
    findByEmail: (email: string) => findBy('email', email),

    /** Refuses with the message `taken` when somebody else has the name, number or address. */
    async update(account: Account, fields: Fields, taken = '账号已存在'): Promise<void> {
      await unlessTaken(change(database, account, fields), taken)
    },

    /** Also ends every other login of the user than the one with the token. The sessions end with them. */
    async updateAndLogOut(account: Account, fields: Fields, token = ''): Promise<void> {
      await transaction(database, async (trx) => {
        await change(trx, account, fields)
        const others = trx.deleteFrom('logins').where('user_id', '=', account.id)
        await others.where('digest', '!=', tokenDigest(token)).execute()
      })
    },

    /** Signs a user in and gives the access token, which is stored nowhere on this side. */
    async logIn(account: Account): Promise<string> {
      await database.deleteFrom('logins').where('used_at', '<=', leastUse()).execute()
      const token = randomToken()
      const login = { digest: tokenDigest(token), user_id: account.id, used_at: Date.now() }
      await transaction(database, async (trx) => {
        // Holds the account: whoever sets a new password waits, and then ends this login too.
        await change(trx, account, { password: account.password })
        await trx.insertInto('logins').values(login).execute()
      })
      return token
    },

    /** The user of a login that is still good. */
    async userOf(login: string): Promise<string | undefined> {
      const query = database.selectFrom('logins').select('user_id').where('digest', '=', login)
      return (await query.where('used_at', '>', leastUse()).executeTakeFirst())?.user_id
    },

    /** The account that an access token belongs to. */
    async owner(token: string): Promise<Account> {
      const digest = tokenDigest(token)
      const found = await database
        .selectFrom('logins')
        .innerJoin('accounts', 'accounts.id', 'logins.user_id')
        .selectAll('accounts')
        .select('used_at')
        .where('digest', '=', digest)
        .where('used_at', '>', leastUse())
        .executeTakeFirst()
      if (!found) throw expiredLogin()
      const { used_at, ...row } = found
      if (used_at < Date.now() - day) {
        await database.updateTable('logins').set({ used_at: Date.now() }).where('digest', '=', digest).execute()
      }
      return accountOf(row)
    },

    /** Ends one login, with the sessions that it opened. */
    async endLogin(token: string): Promise<void> {
      await database.deleteFrom('logins').where('digest', '=', tokenDigest(token)).execute()
    },

    /** All that the database keeps for the account goes with it. */
    async remove(account: Account, trx: Database): Promise<void> {
      const removing = trx.deleteFrom('accounts').where(unchanged(account))
      if ((await removing.executeTakeFirstOrThrow()).numDeletedRows === 0n) throw expiredLogin()
    },
  }
}

/** Logins that were last used before this are over. */
export function leastUse(): number {
  return Date.now() - unusedLoginLife
}

/** The account while it has the password that it was read with: whoever came in with an old one does nothing more. */
function unchanged({ id, password }: Account) {
  return (is: ExpressionBuilder<Tables, 'accounts'>) =>
    is.and([is('id', '=', id), password ? is('password', '=', password) : is('password', 'is', null)])
}

async function change(database: Database, account: Account, fields: Fields): Promise<void> {
  const changing = database.updateTable('accounts').set(rowOf(fields)).where(unchanged(account))
  if ((await changing.executeTakeFirstOrThrow()).numUpdatedRows === 0n) throw expiredLogin()
}

type Row = Tables['accounts']

/** A field that is named and has no value is emptied. */
function rowOf(fields: Fields) {
  const columns = Object.entries(fields).map(([name, value]) => [name, value ?? null])
  const key = 'username' in fields ? { name_key: fields.username?.toLowerCase() ?? null } : {}
  return { ...Object.fromEntries(columns), ...key }
}

function accountOf({ name_key: _, ...row }: Row): Account {
  return Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null)) as unknown as Account
}

async function unlessTaken<T>(change: Promise<T>, message: string): Promise<T> {
  return change.catch((error) => {
    throw isTaken(error) ? new AccountError(message) : error
  })
}
