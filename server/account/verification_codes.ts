import { randomInt } from 'node:crypto'
import type { ServiceContext } from '../context'
import { hashPassword, passwordMatches, tokenDigest } from '../secrets'
import { AccountError } from './account_error'
import { tryLimit, visitorLimit } from './try_limit'

const minute = 60_000
const day = 24 * 60 * minute
const lifeMinutes = 5
const mostTries = 5

/**
 * Codes that show that a phone number or an e-mail address is the user's own. This server has no way to send
 * messages, so the person who runs it reads them on the console. They are kept like passwords.
 *
 * Anybody can ask for codes of somebody else's number and guess them. So each visitor who asks gets a code of their own,
 * which nobody elsewhere can replace or use up. The latest one also serves whoever has changed the network since, with
 * tries of its own.
 */
export function verificationCodes({ database, print }: ServiceContext) {
  const pause = visitorLimit(database, 'code', 1, 55_000)
  const daily = visitorLimit(database, 'codes of a day', 20, day)
  const ofVisitor = visitorLimit(database, 'codes of an address', 60, 60 * minute)
  const ofContact = tryLimit(database, 'codes of a contact', 100, day)

  return {
    async send(kind: '短信' | '邮箱', contact: string, visitor: string): Promise<void> {
      if (!(await ofVisitor.take(visitor)) || !(await pause.take(visitor, contact))) {
        throw new AccountError('验证码获取太频繁')
      }
      if (!(await daily.take(visitor, contact)) || !(await ofContact.take(contact))) {
        throw new AccountError('当日验证码次数超限')
      }
      await database.deleteFrom('codes').where('until', '<', Date.now()).execute()
      const digits = String(randomInt(1_000_000)).padStart(6, '0')
      const code = { hash: await hashPassword(digits), until: Date.now() + lifeMinutes * minute, tries: 0 }
      await database
        .insertInto('codes')
        .values([contact, askedBy(visitor, contact)].map((contact) => ({ contact, ...code })))
        .onConflict((found) => found.column('contact').doUpdateSet(code))
        .execute()
      print(`${kind}验证码 ${digits}，发给 ${masked(contact)}，${lifeMinutes} 分钟内有效`)
    },

    /** Uses the code up, or refuses it. */
    async redeem(contact: string, digits: string, visitor: string): Promise<void> {
      const own = askedBy(visitor, contact)
      const codes = database.selectFrom('codes').select('hash').where('until', '>=', Date.now())
      const hasAsked = await codes.where('contact', '=', own).executeTakeFirst()
      // Counted before it is looked at, so that many at once get no more tries.
      const code = await database
        .updateTable('codes')
        .set((column) => ({ tries: column('tries', '+', 1) }))
        .where('contact', '=', hasAsked ? own : contact)
        .where('until', '>=', Date.now())
        .where('tries', '<', mostTries)
        .returning('hash')
        .executeTakeFirst()
      if (!code) throw new AccountError('验证码已过期')
      if (!(await passwordMatches(digits, code.hash))) throw new AccountError('验证码错误')
      const using = database.deleteFrom('codes').where('hash', '=', code.hash)
      const { numDeletedRows: used } = await using.executeTakeFirstOrThrow()
      if (!used) throw new AccountError('验证码已过期')
    },
  }
}

/** Stands for a contact together with who asked for its code. */
function askedBy(visitor: string, contact: string): string {
  return tokenDigest(`${contact} ${visitor}`)
}

function masked(contact: string): string {
  return contact.includes('@') ? contact.replace(/^(.).*@/, '$1***@') : `${contact.slice(0, 3)}****${contact.slice(-4)}`
}
