import { expect, test } from 'vitest'
import { transaction } from '../database/database'
import { testContext } from '../database/test_database'
import { openAccounts } from './accounts'

test('whoever still signs in with the old password while a new one is set has nothing of it', async () => {
  const { ready, ...context } = testContext()
  await ready
  const accounts = openAccounts(context)
  const account = await accounts.create({ username: 'a', password: 'old' })
  const signIn = () => accounts.logIn(account).catch(() => {})
  await Promise.all([
    ...Array.from({ length: 20 }, signIn),
    accounts.updateAndLogOut(account, { password: 'new' }),
    ...Array.from({ length: 20 }, signIn),
  ])
  expect(await context.database.selectFrom('logins').select('digest').execute()).toEqual([])

  const changes = [
    () => accounts.update(account, { phone: '13800138000' }),
    () => accounts.updateAndLogOut(account, { password: 'taken over' }),
    () => transaction(context.database, (trx) => accounts.remove(account, trx)),
  ]
  for (const change of changes) await expect(change()).rejects.toThrow('登录已过期')
})
