import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.unstubAllGlobals())

const drawing = '<svg xmlns="http://www.w3.org/2000/svg" onload="window.ran=1"><script>window.ran=1</script></svg>'

test('further pages belong to the keyword that was searched, and another search begins anew', async () => {
  const asked = playOnlineService({
    '/api/v1/vantor/icon-search': ({ searchParams }) => {
      const id = Number(searchParams.get('page'))
      const icons = [{ id, name: `${searchParams.get('q')}${id}`, show_svg: drawing }]
      return { body: { code: 200, data: { count: 2, icons } } }
    },
  })
  const copy = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('icon-search')
  const field = screen.getByLabelText('关键词')
  await field.fill('  ')
  await screen.getByRole('button', { name: '搜索图标' }).click()
  await expect.element(screen.getByText('请输入 1 到 60 个字符的关键词')).toBeVisible()

  await field.fill('甲 *~')
  await screen.getByRole('button', { name: '搜索图标' }).click()
  await expect.element(screen.getByText('第 1 页 · 1 / 2')).toBeVisible()
  await field.fill('乙')
  await screen.getByRole('button', { name: '加载下一页' }).click()
  await expect.element(screen.getByText('甲 *~2')).toBeVisible()
  await screen.getByRole('button', { name: '重新搜索' }).click()
  await expect.element(screen.getByText('乙1')).toBeVisible()
  await expect.element(screen.getByText(/^甲/)).not.toBeInTheDocument()
  expect(asked[1]).toBe('/api/v1/vantor/icon-search?q=%E7%94%B2+%2A~&page=2')

  await screen.getByRole('button', { name: '复制 SVG' }).click()
  await expect.poll(() => copy).toHaveBeenCalledWith(drawing)
  expect(window).not.toHaveProperty('ran')
  vi.unstubAllGlobals()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出 SVG' }))
  expect([file.name, file.type, await file.text()]).toEqual(['iconfont-1.svg', 'image/svg+xml', drawing])
})
