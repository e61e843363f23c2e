import type { Page } from 'playwright'

/** Signs a new user in, on the sign-in page that an action has opened. */
export async function signIn(page: Page, account: string): Promise<void> {
  await page.getByRole('button', { name: '账号密码' }).click()
  await page.getByLabel('请输入账号').fill(account)
  await page.getByLabel('请输入密码').fill('correct horse')
  await page.getByLabel('我已阅读并同意').check()
  await page.getByLabel('请输入密码').press('Enter')
}
