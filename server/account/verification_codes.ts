import { randomInt } from 'node:crypto'
import type { ServiceContext } from '../context'
import { hashPassword, passwordMatches } from '../secrets'
import { AccountError } from './account_error'
import { tryLimit, visitorLimit } from './try_limit'

const minute = 60_000
const lifeMinutes = 5
const mostTries = 5

/**
 * Codes that show that a phone number or an e-mail address is the user's own. This server has no way to send
 * messages, so the person who runs it reads them on the console. They are kept like passwords.
 */
export function verificationCodes({ database, print }: ServiceContext) {
  const pause = tryLimit(database, 'code', 1, 55_000)
  const daily = tryLimit(database, 'codes of a day', 20, 24 * 60 * minute)
  const byAddress = visitorLimit(database, 'codes of an address', 60, 60 * minute)

  return {
    async send(kind: '短信' | '邮箱', contact: string, address: string): Promise<void> {
      if (!(await byAddress.take(address)) || !(await pause.take(contact))) throw new AccountError('验证码获取太频繁')
      if (!(await daily.take(contact))) throw new AccountError('当日验证码次数超限')
      await database.deleteFrom('codes').where('until', '<', Date.now()).execute()
      const digits = String(randomInt(1_000_000)).padStart(6, '0')
      const code = { hash: await hashPassword(digits), until: Date.now() + lifeMinutes * minute, tries: 0 }
      await database
        .insertInto('codes')
        .values({ contact, ...code })
        .onConflict((found) => found.column('contact').doUpdateSet(code))
        .execute()
      print(`${kind}验证码 ${digits}，发给 ${masked(contact)}，${lifeMinutes} 分钟内有效`)
    },

    /** Uses the code up, or refuses it. */
    async redeem(contact: string, digits: string): Promise<void> {
      // Counted before it is looked at, so that many at once get no more tries.
      const code = await database
        .updateTable('codes')
        .set((column) => ({ tries: column('tries', '+', 1) }))
        .where('contact', '=', contact)
        .where('until', '>=', Date.now())
        .where('tries', '<', mostTries)
        .returning('hash')
        .executeTakeFirst()
      if (!code) throw new AccountError('验证码已过期')
      if (!(await passwordMatches(digits, code.hash))) throw new AccountError('验证码错误')
      const using = database.deleteFrom('codes').where('contact', '=', contact).where('hash', '=', code.hash)
      const { numDeletedRows: used } = await using.executeTakeFirstOrThrow()
      if (!used) throw new AccountError('验证码已过期')
    },
  }
}

function masked(contact: string): string {
  return contact.includes('@') ? contact.replace(/^(.).*@/, '$1***@') : `${contact.slice(0, 3)}****${contact.slice(-4)}`
}
