import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

test('a tool found by an everyday word becomes a favourite and a recent one', async () => {
  const page = await openApp('/')
  await page.getByText('今天想解决什么？').click()
  await page.getByRole('searchbox').fill('番茄钟')
  await page.getByRole('button', { name: '番茄专注' }).click()
  await page.getByRole('button', { name: '收藏', exact: true }).click()
  await signIn(page, 'xiaomei')
  await page.getByText('已收藏“番茄专注”').waitFor()

  await page.goBack()
  await page.goBack()
  await page.getByTestId('recent-activity-pomodoro-focus').waitFor()
  await page.getByRole('navigation').getByRole('button', { name: '收藏' }).click()
  await page.getByRole('main').getByText('番茄专注').first().waitFor()
})

test('who comes back to the open app on the next day has used it on two days', async () => {
  const page = await openApp('/')
  // The page shows the first day before the app is there to count it.
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByText('账号与数据').waitFor()
  await page.getByRole('navigation').getByRole('button', { name: '首页' }).click()
  await page.getByText('连续使用 1 天').waitFor()
  await page.clock.setSystemTime(Date.now() + 24 * 3_600_000)
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await page.getByText('连续使用 2 天').waitFor()
})

test('a chosen theme survives a reload', async () => {
  const page = await openApp('/?tab=profile')
  await page.getByRole('button', { name: '主题外观' }).click()
  await page.getByText('深色模式').click()
  await page.getByRole('button', { name: '保存设置' }).click()
  await page.goBack()
  await page.reload()
  await page.getByText('账号与数据').waitFor()
  expect(await page.evaluate(() => document.documentElement.dataset.brightness)).toBe('dark')
})

test('the home address, entered while a tool is open, leads home', async () => {
  const page = await openApp('/#/tool/text-sorter')
  await page.getByRole('heading', { name: '文本行排序' }).waitFor()
  for (const [address, tab] of [
    ['/#/?tab=tools', '工具库'],
    ['/#/', '首页'],
  ]) {
    await page.goto(address as string)
    await page.locator('[aria-current]', { hasText: tab }).waitFor()
  }
})

test('a long list is printed to its end, not just what is on the screen', async () => {
  const page = await openApp('/#/tool/capital-list')
  await page.getByText('阿尔巴尼亚').waitFor()
  const [, sheets] = /\/Count (\d+)/.exec((await page.pdf()).toString('latin1')) ?? []
  expect(Number(sheets)).toBeGreaterThan(5)
})
