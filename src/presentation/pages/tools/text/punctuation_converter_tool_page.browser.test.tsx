import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('punctuation is converted there and back', async () => {
  const screen = await renderTool('punctuation-converter')
  const run = screen.getByRole('button', { name: '转换标点符号' })
  await run.click()
  await expect.element(screen.getByText('请输入需要转换的文本')).toBeVisible()

  await screen.getByLabelText('中文标点文本').fill('你好，世界！')
  await run.click()
  await expect.element(screen.getByText('你好,世界!')).toBeVisible()
  await screen.getByRole('button', { name: '结果转为输入' }).click()
  await expect.element(screen.getByLabelText('英文标点文本')).toHaveTextContent('你好,世界!')
  await expect.element(screen.getByText('结果会显示在这里')).toBeVisible()
  await run.click()
  await expect.element(screen.getByText('你好，世界！')).toBeVisible()

  await screen.getByText('中文 → 英文').click()
  await screen.getByLabelText('中文标点文本').fill('ab')
  await run.click()
  await expect.element(screen.getByText('文本中没有可转换的符号')).toBeVisible()
})
