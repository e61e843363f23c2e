import { randomInt, timingSafeEqual } from 'node:crypto'
import type { ServiceContext } from '../context'
import { AccountError } from './account_error'
import { tryLimit } from './try_limit'

const minute = 60_000
const lifeMinutes = 5
const mostWrongTries = 5

interface Code {
  readonly digits: string
  readonly until: number
  wrongTries: number
}

/**
 * Codes that show that a phone number or an e-mail address is the user's own. This server has no way to send
 * messages, so the person who runs it reads them on the console. They live in memory only.
 */
export function verificationCodes({ print }: ServiceContext) {
  const codes = new Map<string, Code>()
  const pause = tryLimit(1, 55_000)
  const daily = tryLimit(20, 24 * 60 * minute)
  const byAddress = tryLimit(60, 60 * minute)

  return {
    send(kind: '短信' | '邮箱', contact: string, address: string) {
      if (!byAddress.take(address) || !pause.take(contact)) throw new AccountError('验证码获取太频繁')
      if (!daily.take(contact)) throw new AccountError('当日验证码次数超限')
      for (const [known, code] of codes) if (code.until < Date.now()) codes.delete(known)
      const digits = String(randomInt(1_000_000)).padStart(6, '0')
      codes.set(contact, { digits, until: Date.now() + lifeMinutes * minute, wrongTries: 0 })
      print(`${kind}验证码 ${digits}，发给 ${masked(contact)}，${lifeMinutes} 分钟内有效`)
    },

    /** Uses the code up, or refuses it. */
    redeem(contact: string, digits: string) {
      const code = codes.get(contact)
      if (!code || code.until < Date.now() || code.wrongTries >= mostWrongTries) throw new AccountError('验证码已过期')
      const given = Buffer.from(digits)
      const expected = Buffer.from(code.digits)
      if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
        code.wrongTries++
        throw new AccountError('验证码错误')
      }
      codes.delete(contact)
    },
  }
}

function masked(contact: string): string {
  return contact.includes('@') ? contact.replace(/^(.).*@/, '$1***@') : `${contact.slice(0, 3)}****${contact.slice(-4)}`
}
