import { expect, test } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

test('lines are kept or dropped by keywords', async () => {
  const screen = await renderTool('keyword-filter')
  const run = screen.getByRole('button', { name: '筛选文本行' })
  await screen.getByLabelText('待筛选文本').fill('ERROR x\nwarning\nok')
  await screen.getByRole('textbox', { name: '关键词' }).fill('error，disk,none\nwarn')
  await run.click()
  await expect.element(screen.getByText('筛选完成，保留 2 行')).toBeVisible()

  await screen.getByText('排除匹配行').click()
  await run.click()
  await expect.element(screen.getByText('筛选完成，保留 1 行')).toBeVisible()
  await expect.element(screen.getByRole('status').filter({ hasText: /^ok$/ })).toBeVisible()

  await screen.getByLabelText('待筛选文本').fill('a();\nb\nc')
  await screen.getByRole('textbox', { name: '关键词' }).fill('b、;,;')
  await run.click()
  await expect.element(screen.getByRole('status').filter({ hasText: /^c$/ })).toBeVisible()

  await screen.getByRole('textbox', { name: '关键词' }).fill(' ,，')
  await run.click()
  await expect.element(screen.getByText('请输入至少一个关键词')).toBeVisible()
  await expect.element(screen.getByRole('status').filter({ hasText: /^c$/ })).toBeVisible()
})
