import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

async function askForResult(): Promise<Page> {
  const page = await openApp('/#/tool/text-deduplicate')
  await page.getByLabel('待去重文本').fill('苹果\n梨\n苹果')
  await page.getByRole('button', { name: '按行去重' }).click()
  await page.getByRole('heading', { name: '欢迎回来' }).waitFor()
  return page
}

async function expectResult(page: Page): Promise<void> {
  await page.getByText('已移除 1 行').waitFor()
  expect(await page.getByLabel('待去重文本').innerText()).toBe('苹果\n梨\n苹果')
  expect(new URL(page.url()).hash).toBe('#/tool/text-deduplicate')
}

test('a new user signs in on the way to a result and stays signed in', async () => {
  const page = await askForResult()
  await page.goBack()
  await page.getByRole('button', { name: '按行去重' }).click()

  await signIn(page, 'xiaoming')
  await expectResult(page)

  await page.reload()
  await page.getByRole('button', { name: '按行去重' }).click()
  await expectResult(page)
})

test('the result also comes when the user turns to registration on the way', async () => {
  const page = await askForResult()
  await page.getByRole('button', { name: '去注册' }).click()
  await page.getByLabel('请输入账号').fill('xiaohong')
  await page.getByLabel('设置登录密码').fill('battery staple')
  await page.getByLabel('昵称').fill('小红')
  await page.getByLabel('我已阅读并同意').check()
  await page.getByRole('button', { name: '注册', exact: true }).click()
  await expectResult(page)
})

test('the sign-in page is there again when the phone had to load the app anew', async () => {
  const page = await askForResult()
  await page.reload()
  await page.getByRole('heading', { name: '欢迎回来' }).waitFor()
})
