import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { TextDeduplicateToolPage } from './text_deduplicate_tool_page'

test('lines are deduplicated, counted and copied', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const tool = ToolRegistry.findById('text-deduplicate')
  const screen = await render(
    <PageStack navigator={new Navigator()} home={tool && <TextDeduplicateToolPage tool={tool} />} />,
  )
  const input = screen.getByLabelText('待去重文本')
  const run = screen.getByRole('button', { name: '按行去重' })
  const copy = screen.getByRole('button', { name: '复制结果' })

  await run.click()
  await expect.element(screen.getByText('请输入需要去重的文本行')).toBeVisible()
  await expect.element(copy).toBeDisabled()

  await input.fill('b\nB\n b \n\nb')
  await run.click()
  await expect.element(screen.getByText('已移除 3 行')).toBeVisible()
  await expect.element(screen.getByText('5原始行数')).toBeVisible()
  await expect.element(screen.getByText('2保留行数')).toBeVisible()
  await copy.click()
  await expect.element(screen.getByText('去重结果已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('b\nB')

  await screen.getByLabelText('忽略字母大小写').click()
  await expect.element(screen.getByText('2保留行数')).toBeVisible()
  await run.click()
  await expect.element(screen.getByText('1保留行数')).toBeVisible()
})
