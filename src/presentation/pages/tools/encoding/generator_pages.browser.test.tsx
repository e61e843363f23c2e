import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('as many UUIDs as wished, as the settings were', async () => {
  const screen = await renderTool('uuid-generator')
  await screen.getByLabelText('生成数量').selectOptions('20 条')
  await screen.getByRole('button', { name: '生成 UUID' }).click()
  await expect.element(screen.getByRole('button', { name: '复制第 20 条' })).toBeVisible()
  const first = screen.getByRole('listitem').first()
  await screen.getByLabelText('使用大写字母').click()
  await expect.element(first).toHaveTextContent(/^[\da-f-]{36}$/)
  await screen.getByRole('button', { name: '生成 UUID' }).click()
  await expect.element(first).toHaveTextContent(/^[\dA-F-]{36}$/)
})

test('the strength follows the settings, and a password needs a class', async () => {
  const screen = await renderTool('password-generator')
  await expect.element(screen.getByText('强度：高')).toBeVisible()
  await screen.getByRole('slider').fill('12')
  await expect.element(screen.getByText('强度：中')).toBeVisible()
  for (const label of ['大写字母 A-Z', '小写字母 a-z', '特殊符号']) await screen.getByLabelText(label).click()
  await screen.getByRole('button', { name: '生成安全密码' }).click()
  await expect.element(screen.getByText(/^\d{12}$/)).toBeVisible()
  await screen.getByLabelText('数字 0-9').click()
  await expect.element(screen.getByText('强度：低')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '生成安全密码' })).toBeDisabled()
})

test('random numbers of a wide range, and fields that say what is wrong', async () => {
  const screen = await renderTool('random-number')
  const run = screen.getByRole('button', { name: '生成随机数' })
  await screen.getByLabelText('最小值').fill(' -9223372036854775808 ')
  await screen.getByLabelText('最大值').fill('9223372036854775807')
  await screen.getByLabelText('生成数量').fill('５０')
  await screen.getByLabelText('允许重复数字').click()
  await run.click()
  await expect.element(screen.getByText('共 50 个结果')).toBeVisible()
  for (const [value, message] of [
    ['', '请输入完整的整数范围和生成数量'],
    ['1.5', '请输入完整的整数范围和生成数量'],
    ['-9223372036854775809', '请输入完整的整数范围和生成数量'],
    ['60', '生成数量必须在 1 到 50 之间'],
  ] as const) {
    await screen.getByLabelText('生成数量').fill(value)
    await run.click()
    await expect.element(screen.getByText(message)).toBeVisible()
  }
  await expect.element(screen.getByText('共 50 个结果')).toBeVisible()
  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByText('设置范围后生成结果')).toBeVisible()
  await expect.element(screen.getByLabelText('最大值')).toHaveValue('9223372036854775807')
})

test('a key pair is made in the background', async () => {
  const screen = await renderTool('rsa-key-generator')
  await screen.getByRole('button', { name: '生成密钥对' }).click()
  await expect.element(screen.getByText('2048 位 RSA 密钥对已生成')).toBeVisible()
  await expect.element(screen.getByText(/^-----BEGIN PUBLIC KEY-----/)).toBeVisible()
  await expect.element(screen.getByText(/^-----BEGIN RSA PRIVATE KEY-----/)).toBeVisible()
  await screen.getByText('3072').click()
  await expect.element(screen.getByText('生成后可分别复制或导出公钥和私钥')).toBeVisible()
})
