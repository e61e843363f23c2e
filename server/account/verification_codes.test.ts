import { expect, test } from 'vitest'
import { testContext } from '../database/test_database'
import { verificationCodes } from './verification_codes'

test('strangers elsewhere neither replace nor use up a code that somebody asked for', async () => {
  const { ready, ...context } = testContext()
  await ready
  const printed: string[] = []
  const codes = verificationCodes({ ...context, print: (line) => printed.push(line) })
  const phone = '13800138000'
  const ask = async (visitor: string) => {
    await codes.send('短信', phone, visitor)
    return /验证码 (\d{6})/.exec(printed.at(-1) ?? '')?.[1] ?? ''
  }
  const guessFrom = async (visitor: string) => {
    for (let tries = 0; tries < 6; tries++) await codes.redeem(phone, 'guess', visitor).catch(() => {})
  }

  const code = await ask('1.1.1.1')
  await guessFrom('2.2.2.2')
  await ask('3.3.3.3')
  await guessFrom('3.3.3.3')
  await expect(codes.redeem(phone, code, '1.1.1.1')).resolves.toBeUndefined()

  // The phone has left the Wi-Fi since it asked.
  await expect(codes.redeem(phone, await ask('4.4.4.4'), '5.5.5.5')).resolves.toBeUndefined()
})
