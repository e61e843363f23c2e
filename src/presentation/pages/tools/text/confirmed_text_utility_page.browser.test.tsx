import { expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('a text is converted, and again when the direction changes', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('simplified-traditional-converter')
  const input = screen.getByRole('textbox', { name: '输入内容' })
  const run = screen.getByRole('button', { name: '开始转换' })

  await run.click()
  await expect.element(screen.getByText('请先输入需要转换的文字')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制结果' })).toBeDisabled()

  await input.fill('头发乾隆')
  await run.click()
  await expect.element(screen.getByText('頭髮乾隆')).toBeVisible()
  await screen.getByRole('button', { name: '复制结果' }).click()
  expect(copied).toHaveBeenLastCalledWith('頭髮乾隆')

  await input.fill('頭髮')
  await screen.getByText('繁体 → 简体').click()
  await expect.element(screen.getByText('头发', { exact: true })).toBeVisible()

  await screen.getByRole('button', { name: '清空' }).click()
  await expect.element(screen.getByText('结果将在这里显示')).toBeVisible()
  await screen.getByText('简体 → 繁体').click()
  await expect.element(screen.getByText('结果将在这里显示')).toBeVisible()
})

test('a long text is converted in the background', async () => {
  const screen = await renderTool('simplified-traditional-converter')
  await screen.getByRole('textbox', { name: '输入内容' }).fill('头发'.repeat(110_000))
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(screen.getByRole('textbox', { name: '转换结果' })).toHaveTextContent(/^頭髮頭髮/)
})

test('a long text is split by the length given, or else by 500', async () => {
  const screen = await renderTool('long-text-splitter')
  const length = screen.getByLabelText('每段最大字数')
  const run = screen.getByRole('button', { name: '开始处理' })
  await screen.getByRole('textbox', { name: '输入内容' }).fill('一二三四五')
  await expect.element(length).toHaveValue('500')

  await length.fill('３')
  await run.click()
  await expect.element(screen.getByText('—— 第 2 段 ——')).toBeVisible()
  await length.fill('-5')
  await run.click()
  await expect.element(screen.getByText('分割长度必须大于 0')).toBeVisible()
  await length.fill('abc')
  await run.click()
  await expect.element(screen.getByText('—— 第 1 段 ——\n一二三四五')).toBeVisible()
})

test.each([
  ['chinese-word-segmenter', '开始处理', '你好，世界', '你好 | 世界'],
  ['fancy-nickname-generator', '生成昵称', '小明', '✦ 小明 ✦'],
])('%s shows its result', async (tool, action, text, result) => {
  const screen = await renderTool(tool)
  await screen.getByRole('textbox', { name: '输入内容' }).fill(text)
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByText(result)).toBeVisible()
})
