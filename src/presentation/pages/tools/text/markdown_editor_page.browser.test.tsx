import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import * as ResultFileExporter from '@/platform/files/result_file_exporter'
import { renderTool } from '@/presentation/testing/render_tool'

vi.mock('@/platform/files/result_file_exporter', { spy: true })
afterEach(() => vi.restoreAllMocks())

async function openEditor() {
  const screen = await renderTool('markdown-editor')
  const editor = screen.getByRole('textbox', { name: '编辑器' })
  return {
    screen,
    editor,
    button: (name: string) => screen.getByRole('button', { name }),
    lines: () => [...editor.element().querySelectorAll('.cm-line')].map((line) => line.textContent),
    async insert(template: string) {
      await screen.getByRole('button', { name: '插入模板' }).click()
      await screen.getByRole('menuitem', { name: template }).click()
      await expect.element(screen.getByRole('menu')).not.toBeInTheDocument()
    },
  }
}

test('a template goes where the caret is, and writing goes on behind it', async () => {
  const { editor, lines, insert } = await openEditor()
  await insert('引用')
  await userEvent.keyboard('后文')
  expect(lines()).toEqual(['# 新建文档', '', '在这里开始记录内容。', '> 引用内容', '后文'])

  await editor.fill('ab 旧词')
  await userEvent.keyboard('{Shift>}{ArrowLeft}{ArrowLeft}{/Shift}')
  await insert('小标题')
  await userEvent.keyboard('新')
  expect(lines()).toEqual(['ab ', '## 小标题', '', '新'])
  await userEvent.keyboard('{Control>}zz{/Control}')
  expect(lines()).toEqual(['ab 旧词'])
})

test('the preview follows the text and runs nothing of it', async () => {
  const { screen, editor, insert } = await openEditor()
  await editor.fill(
    '**重点** [网页](https://a.example) [脚本](javascript:alert(1)) [页内](#/search) [也是页内](http:#/search)\n\n' +
      '<img src="x" onerror="alert(1)"><script>alert(1)</script><p style="position:fixed" id="root">文字</p>',
  )
  await screen.getByText('预览', { exact: true }).click()
  const preview = screen.getByRole('region', { name: '预览' })
  await expect.element(preview.getByText('文字')).toBeVisible()
  const html = preview.element().innerHTML
  expect(html).toContain('<strong>重点</strong>')
  expect(html).not.toMatch(/script|alert|style=|id=|#\/search/)
  const links = preview.element().querySelectorAll('a[href]')
  expect([...links].map((link) => link.outerHTML)).toEqual([
    '<a href="https://a.example" target="_blank" rel="noopener noreferrer">网页</a>',
  ])

  await insert('引用')
  await expect.element(preview.getByText('引用内容')).toBeVisible()
})

test('the document is exported as it stands and as a page', async () => {
  const { screen, editor, button } = await openEditor()
  const save = vi.mocked(ResultFileExporter.saveBytes)
  save.mockRejectedValueOnce(new Error('系统未返回保存位置'))
  const source = '**a** <script>b</script> <META http-equiv=refresh>'
  await editor.fill(source)
  await button('导出 Markdown').click()
  await expect.element(screen.getByText('导出失败：系统未返回保存位置')).toBeVisible()

  save.mockImplementation(async (_, fileName, mimeType) => {
    return { fileName, mimeType, location: '下载', file: new File([], fileName) }
  })
  await button('导出 Markdown').click()
  await expect.element(screen.getByText(/已导出到 下载/).first()).toBeVisible()
  expect(save).toHaveBeenLastCalledWith(source, 'document.md', 'text/markdown;charset=utf-8')

  await button('导出 HTML').click()
  // Whatever stands in the text, the page runs nothing and stays where it is.
  const page =
    '<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta http-equiv="Content-Security-Policy" content="script-src \'none\'; object-src \'none\'; base-uri \'none\'; form-action \'none\'"><meta name="viewport" content="width=device-width"><body><p><strong>a</strong> <script>b</script> &lt;META http-equiv=refresh></p>\n</body></html>'
  await expect.poll(() => save).toHaveBeenLastCalledWith(page, 'document.html', 'text/html;charset=utf-8')
})

test('an empty document offers nothing, a blank one can’t become a page', async () => {
  const { screen, editor, button } = await openEditor()
  await button('清空').click()
  await expect.element(screen.getByText('已清空文档')).toBeVisible()
  for (const name of ['清空', '导出 Markdown', '复制 Markdown', '导出 HTML']) {
    await expect.element(button(name)).toBeDisabled()
  }
  await editor.fill('  ')
  await expect.element(button('导出 Markdown')).toBeDisabled()
  await button('导出 HTML').click()
  await expect.element(screen.getByText('请输入 Markdown 内容')).toBeVisible()
})
