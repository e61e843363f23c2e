import { test } from 'vitest'
import { openApp, signIn } from './phone'

test('a user writes a ticket, reads the answer of the staff and replies', async () => {
  const page = await openApp('/#/?tab=profile')
  await page.getByText('意见反馈').click()
  await page.getByText('功能优化').click()
  await page.getByLabel('详细说明').fill('希望去重时可以保留空行')
  await page.getByRole('button', { name: '提交工单' }).click()
  await signIn(page, 'xiaoli')
  await page.getByText('工单已提交').waitFor()

  // As if somebody had answered meanwhile.
  await page.route('**/api/v1/feedback/*', async (route) => {
    const response = await route.fetch()
    const ticket = await response.json()
    const answer = { author_type: 'admin', content: '哪一种空行？' }
    await route.fulfill({ response, json: { ...ticket, status: 'processing', replies: [answer, ...ticket.replies] } })
  })
  await page.getByRole('button', { name: '功能优化 希望去重时可以保留空行 待受理' }).click()
  await page.getByText('处理中', { exact: true }).waitFor()
  await page.getByRole('listitem').filter({ hasText: '客服回复' }).getByText('哪一种空行？').waitFor()

  await page.getByLabel('补充信息或回复客服').fill('段落之间的')
  await page.getByRole('button', { name: '发送' }).click()
  await page.getByRole('listitem').filter({ hasText: '我的补充' }).getByText('段落之间的').waitFor()
})
