import { afterEach, expect, test, vi } from 'vitest'
import { cdp, userEvent } from 'vitest/browser'
import * as ResultFileExporter from '@/platform/files/result_file_exporter'
import { renderTool } from '@/presentation/testing/render_tool'

vi.mock('@/platform/files/result_file_exporter', { spy: true })
afterEach(() => vi.restoreAllMocks())

async function openEditor(text: string) {
  const screen = await renderTool('rich-text-editor')
  const editor = screen.getByRole('textbox', { name: '富文本内容' })
  await editor.fill(text)
  return {
    screen,
    editor,
    press: (name: string) => screen.getByRole('button', { name, exact: true }).click(),
    /** Each stretch as it is drawn: "text" or "text{its style}". */
    drawn: () =>
      [...editor.element().querySelectorAll('.cm-line')].map((line) =>
        [...line.childNodes].map((node) =>
          node instanceof HTMLElement && node.style.length > 0
            ? `${node.textContent}{${node.style.cssText}}`
            : node.textContent,
        ),
      ),
  }
}

const selectAll = () => userEvent.keyboard('{Control>}a{/Control}')
const select = (from: number, to: number) =>
  userEvent.keyboard(
    `{Control>}{Home}{/Control}${'{ArrowRight}'.repeat(from)}{Shift>}${'{ArrowRight}'.repeat(to - from)}{/Shift}`,
  )
const compose = (text: string) =>
  cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

test('the toolbar styles the selection and leaves it, the focus and the place of the text alone', async () => {
  const { screen, editor, press, drawn } = await openEditor('甲乙丙')
  await press('粗体')
  await expect.element(screen.getByText('请先选择需要设置样式的文字')).toBeVisible()
  await select(0, 2)
  await expect.element(screen.getByText('请先选择需要设置样式的文字')).not.toBeInTheDocument()

  const top = editor.element().getBoundingClientRect().top
  await press('粗体')
  await expect.element(screen.getByText('样式已应用到选区')).toBeVisible()
  await press('字号')
  await screen.getByRole('menuitem', { name: '标题 24' }).click()
  await expect.poll(drawn).toEqual([['甲乙{font-weight: 800; font-size: 1.5rem;}', '丙']])
  expect(editor.element().getBoundingClientRect().top).toBe(top)
  await expect.element(editor).toHaveFocus()
  expect(getSelection()?.toString()).toBe('甲乙')
  await expect.element(screen.getByText('3 个字符 · 2 个样式标记')).toBeVisible()

  await press('预览')
  expect(editor.query()).toBeNull()
  await press('返回编辑')
  await press('撤销')
  await expect.poll(drawn).toEqual([['甲乙{font-weight: 800;}', '丙']])
  await press('清空')
  await press('撤销')
  await expect.poll(drawn).toEqual([['甲乙{font-weight: 800;}', '丙']])
  await press('清除格式')
  await expect.poll(drawn).toEqual([['甲乙丙']])
})

test('a word from an input method takes the style of what it replaces, as one step to undo', async () => {
  const { press, drawn } = await openEditor('标题正文')
  await select(0, 2)
  await press('粗体')
  for (const [from, to, becomes] of [
    [0, 2, ['工作{font-weight: 800;}', '正文']],
    [1, 3, ['标工{font-weight: 800;}', '作文']],
    [0, 4, ['工作']],
  ] as const) {
    await select(from, to)
    for (const text of ['g', 'gong', 'gong zuo']) await compose(text)
    await cdp().send('Input.insertText', { text: '工作' })
    await expect.poll(drawn).toEqual([becomes])
    await press('撤销')
    await expect.poll(drawn).toEqual([['标题{font-weight: 800;}', '正文']])
  }
})

test('only links to pages and mail are taken', async () => {
  const { screen, press } = await openEditor('甲')
  await press('链接')
  await expect.element(screen.getByText('请先选择链接文字')).toBeVisible()
  await selectAll()
  for (const [address, answer] of [
    ['ftp://a.example', '链接仅支持 http、https 或 mailto'],
    [' mailto:a@a.example ', '样式已应用到选区'],
  ] as const) {
    await press('链接')
    await screen.getByLabelText('URL').fill(address)
    await press('应用')
    await expect.element(screen.getByText(answer)).toBeVisible()
    await expect.element(screen.getByLabelText('URL')).not.toBeInTheDocument()
  }
  await expect.element(screen.getByText('1 个样式标记')).toBeVisible()
})

test('an address pasted behind the https:// of the field is taken as it is', async () => {
  const { screen, press } = await openEditor('甲')
  await selectAll()
  await press('链接')
  await screen.getByLabelText('URL').fill('https://http://a.example/b')
  await press('应用')
  const save = vi.mocked(ResultFileExporter.saveBytes).mockRejectedValueOnce(new Error('磁盘不可写'))
  await press('导出 HTML')
  await expect.poll(() => save.mock.lastCall?.[0]).toContain('<a href="http://a.example/b">')
})

test('the document is saved as a page; a failure says why', async () => {
  const { screen, editor, press, drawn } = await openEditor('甲')
  const save = vi.mocked(ResultFileExporter.saveBytes)
  save.mockRejectedValueOnce(new Error('磁盘不可写'))
  await press('导出 HTML')
  await expect.element(screen.getByText('导出失败：磁盘不可写')).toBeVisible()

  const saved = { fileName: 'rich-document.html', location: '下载', mimeType: 'text/html', file: new File([], '') }
  save.mockResolvedValueOnce(saved)
  await press('导出 HTML')
  await expect.element(screen.getByText(/已导出到 下载/).first()).toBeVisible()
  const [html, ...file] = save.mock.lastCall ?? []
  expect(html).toContain('<body><p>甲</p></body>')
  expect(file).toEqual(['rich-document.html', 'text/html;charset=utf-8'])

  // The click takes the notice away; what is typed next lands where it pointed.
  const top = editor.element().getBoundingClientRect().top
  await editor.click({ position: { x: 200, y: 20 } })
  await userEvent.keyboard('乙')
  expect(drawn()).toEqual([['甲乙']])
  await expect.element(screen.getByRole('status')).toBeEmptyDOMElement()
  expect(editor.element().getBoundingClientRect().top).toBe(top)
})
