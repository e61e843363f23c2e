import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('Morse code is turned around with its text', async () => {
  const screen = await renderTool('morse-codec')
  const field = screen.getByRole('textbox')
  const encode = screen.getByRole('button', { name: '编码为摩尔斯码' })
  await field.fill('  ')
  await expect.element(encode).toBeDisabled()
  await field.fill('Hi 你')
  await encode.click()
  await expect.element(screen.getByText('不支持字符“你”（第 1 位）')).toBeVisible()
  await field.fill('Hi there')
  await encode.click()
  await screen.getByRole('button', { name: '交换并反向转换' }).click()
  await expect.element(screen.getByText('已交换输入与结果')).toBeVisible()
  await expect.element(field).toHaveTextContent('.... .. / - .... . .-. .')
  await screen.getByRole('button', { name: '解码为文本' }).click()
  await expect.element(screen.getByText('HI THERE')).toBeVisible()
  await screen.getByRole('button', { name: '清空' }).click()
  await screen.getByRole('button', { name: '交换方向' }).click()
  await expect.element(screen.getByText('已切换转换方向')).toBeVisible()
})
