import { afterEach, expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.restoreAllMocks())

test('links become code, and another format drops it', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('link-list-converter')
  const convert = screen.getByRole('button', { name: '生成超链接' })
  await convert.click()
  await expect.element(screen.getByText('全部链接转换完成')).toBeVisible()

  const links = screen.getByLabelText('链接列表')
  await links.fill('https://a.example/b.zip\nb.example\n/c')
  await screen.getByLabelText('链接文字').selectOptions('文件名（没有则用域名）')
  await convert.click()
  await expect.element(screen.getByText('转换完成，跳过 2 条无效链接')).toBeVisible()
  await expect.element(screen.getByText('已跳过：b.example、/c')).toBeVisible()
  await screen.getByRole('button', { name: '复制全部代码' }).click()
  await expect.element(screen.getByText('超链接代码已复制')).toBeVisible()
  expect(copied).toHaveBeenLastCalledWith('[b.zip](https://a.example/b.zip)')

  await screen.getByText('BBCode').click()
  await expect.element(screen.getByText('生成的超链接代码将在这里显示')).toBeVisible()
  await links.fill('b.example')
  await convert.click()
  await expect.element(screen.getByText('没有可转换的 HTTP 或 HTTPS 链接')).toBeVisible()
})

test('file names are found in links and copied one by one or together', async () => {
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('url-filename-extractor')
  const extract = screen.getByRole('button', { name: '提取文件名' })
  await extract.click()
  await expect.element(screen.getByText('已识别 2/2 个文件名')).toBeVisible()
  await screen.getByRole('button', { name: '复制此文件名' }).first().click()
  await expect.element(screen.getByText('已复制 报告.pdf')).toBeVisible()
  const copyAll = screen.getByRole('button', { name: '复制全部有效文件名' })
  await copyAll.click()
  await expect.element(screen.getByText('全部有效文件名已复制')).toBeVisible()
  expect(copied.mock.calls).toEqual([['报告.pdf'], ['报告.pdf\ndata.csv']])

  await screen.getByLabelText('链接列表').fill('a.example')
  await extract.click()
  await expect.element(screen.getByText('0 个成功 · 1 个失败')).toBeVisible()
  await expect.element(copyAll).toBeDisabled()
  await screen.getByRole('button', { name: '清空' }).click()
  await extract.click()
  await expect.element(screen.getByText('请至少输入一条链接')).toBeVisible()
  await expect.element(screen.getByText('提取结果将在这里显示')).toBeVisible()
})
