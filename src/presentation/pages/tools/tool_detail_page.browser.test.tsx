import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test.each([
  ['unit-converter', '单位换算', '最近转换', '复制结果'],
  ['zip', '文件解压', '快速解压压缩文件', '开始使用'],
])('%s shows its planned look, and its buttons do nothing', async (id, title, content, action) => {
  const screen = await renderTool(id)
  await expect.element(screen.getByRole('heading', { name: title, level: 1 })).toBeVisible()
  await expect.element(screen.getByText(content)).toBeVisible()
  const before = screen.container.textContent
  await screen.getByRole('button', { name: action }).click()
  expect(screen.container.textContent).toBe(before)
})
