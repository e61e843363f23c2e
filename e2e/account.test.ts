import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

/** One pixel, as a picture from the gallery. */
const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

test('a user changes name and picture, finds both after a reload, and deletes the account', async () => {
  const page = await openApp('/#/tool/text-deduplicate')
  await page.getByRole('button', { name: '按行去重' }).click()
  await signIn(page, 'xiaogang')
  await page.getByText('请输入需要去重的文本行').waitFor()

  await page.goto('/#/profile/account')
  await page.getByRole('button', { name: '昵称' }).click()
  const tooLong = '小刚'.repeat(30)
  await page.getByLabel('新昵称').fill(tooLong)
  await page.getByRole('button', { name: '保存修改' }).click()
  await page.getByText('昵称请用 1 到 50 个字符').waitFor()
  // What was refused can be corrected.
  await expect.poll(() => page.getByLabel('新昵称').inputValue()).toBe(tooLong)
  await page.getByLabel('新昵称').fill('小刚')
  await page.getByRole('button', { name: '保存修改' }).click()
  await page.getByText('修改昵称成功').waitFor()

  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '编辑头像' }).click()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: picture })
  await page.getByRole('button', { name: '使用这个头像' }).click()
  await page.getByText('头像更新成功').waitFor()

  await page.reload()
  await page.getByRole('button', { name: '昵称 小刚' }).waitFor()
  await page.locator('[aria-label=编辑头像] img[src^=data]').waitFor()

  await page.getByRole('button', { name: '注销账号' }).click()
  await page.getByLabel('登录密码', { exact: true }).fill('correct horse')
  await page.getByLabel('确认').fill('注销账号')
  await page.getByRole('button', { name: '永久注销' }).click()
  await page.getByText('账号已注销').waitFor()
  expect(new URL(page.url()).hash).toBe('#/')
})

test('what another device has marked is there when the user comes back to the app', async () => {
  const tablet = await openApp('/#/tool/bmi-calculator')
  await tablet.getByRole('button', { name: '收藏', exact: true }).click()
  await signIn(tablet, 'xiaolan')
  await tablet.getByText('已收藏“BMI 计算”').waitFor()

  const another = await tablet.context().browser()?.newContext({ locale: 'zh-CN' })
  if (!another) throw new Error('no second device')
  const phone = await another.newPage()
  await phone.goto(new URL('/?tab=profile', tablet.url()).href)
  await phone.getByRole('button', { name: '点击登录' }).click()
  await signIn(phone, 'xiaolan')
  await phone.getByRole('navigation').getByRole('button', { name: '收藏' }).click()
  await phone.getByRole('main').getByText('BMI 计算').waitFor()

  await tablet.getByRole('button', { name: '取消收藏', exact: true }).click()
  await tablet.getByText('已取消收藏').waitFor()
  await tablet.waitForTimeout(1000)
  await phone.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await phone.getByText('添加更多常用工具').waitFor({ timeout: 10_000 })
  await another.close()
})
