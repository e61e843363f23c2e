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

export interface Accounts {
  /** Whom a user may mean by a name: first who proved that phone number or e-mail address, then who is called so. */
  findByName(name: string): Promise<Account[]>
  findByPhone(phone: string): Promise<Account | undefined>
  findByEmail(email: string): Promise<Account | undefined>
  /** Also refuses the second of two registrations that run at once. */
  create(fields: Fields): Promise<Account>
  /** Refuses with the message `taken` when somebody else has the name, number or address. */
  update(account: Account, fields: Fields, taken?: string): Promise<void>
  /** Also ends every other login of the user than the one with the token. The sessions end with them. */
  updateAndLogOut(account: Account, fields: Fields, token?: string): Promise<void>
  /** Signs a user in and gives the access token, which is stored nowhere on this side. */
  logIn(account: Account): Promise<string>
  /** The user of a login that is still good. */
  userOf(login: string): Promise<string | undefined>
  /** The account that an access token belongs to. */
  owner(token: string): Promise<Account>
  /** Ends one login, with the sessions that it opened. */
  endLogin(token: string): Promise<void>
  /** All that the database keeps for the account goes with it. */
  remove(account: Account, trx: Database): Promise<void>
}

export function openAccounts({ database }: ServiceContext): Accounts {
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
    findByPhone: (phone) => findBy('phone', phone),
    findByEmail: (email) => findBy('email', email),

    async update(account, fields, taken = '账号已存在') {
      await unlessTaken(change(database, account, fields), taken)
    },

    async updateAndLogOut(account, fields, token = '') {
      await transaction(database, async (trx) => {
        await change(trx, account, fields)
        const others = trx.deleteFrom('logins').where('user_id', '=', account.id)
        await others.where('digest', '!=', tokenDigest(token)).execute()
      })
    },

    async logIn(account) {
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

    async userOf(login) {
      const query = database.selectFrom('logins').select('user_id').where('digest', '=', login)
      return (await query.where('used_at', '>', leastUse()).executeTakeFirst())?.user_id
    },

    async owner(token) {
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

    async endLogin(token) {
      await database.deleteFrom('logins').where('digest', '=', tokenDigest(token)).execute()
    },

    async remove(account, trx) {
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
