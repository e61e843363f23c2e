import { strToU8, zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

test('a chosen file is worked on at once, and a bad one leaves nothing of the last', async () => {
  const screen = await renderTool('zip-content-viewer')
  const zip = zipSync({ '说明.txt': strToU8('hello') }) as Uint8Array<ArrayBuffer>
  chooseFiles(new File([zip], 'a.zip'))
  await screen.getByRole('button', { name: '选择 ZIP 文件' }).last().click()
  await expect.element(screen.getByText(/说明\.txt,文件,5/)).toBeVisible()
  chooseFiles(new File(['hello'], 'b.zip'))
  await screen.getByRole('button', { name: '换一个文件' }).click()
  await expect.element(screen.getByText('这不是有效的 ZIP 文件，或文件不完整')).toBeVisible()
  await expect.element(screen.getByText(/说明\.txt,文件,5/)).not.toBeInTheDocument()
})

test('a table that was split is saved as an archive, also after the way was changed', async () => {
  Object.assign(navigator, { canShare: () => true })
  const screen = await renderTool('csv-split-merge')
  const data = screen.getByRole('textbox', { name: '输入数据' })
  chooseFiles(new File(['\ufeffa,b\n1,2\n3,4'], 'a.csv'))
  await screen.getByRole('button', { name: '导入CSV 或 TSV 文件' }).click()
  await expect.element(data).toHaveTextContent('a,b1,23,4')
  await screen.getByRole('button', { name: '开始处理' }).click()
  await screen.getByRole('button', { name: '导出结果' }).click()
  await expect.element(screen.getByText(/csv-split-merge\.zip/).first()).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '分享文件' })).toBeVisible()
  await screen.getByText('合并 CSV').click()
  await expect.element(screen.getByRole('button', { name: '导出结果' })).not.toBeInTheDocument()
  // What was saved before is no longer offered to share.
  await expect.element(screen.getByRole('button', { name: '分享文件' })).not.toBeInTheDocument()
})

test('a second table joins the first to be merged, also one that a Chinese spreadsheet wrote', async () => {
  const screen = await renderTool('csv-split-merge')
  await screen.getByText('合并 CSV').click()
  const take = screen.getByRole('button', { name: '导入CSV 或 TSV 文件' })
  chooseFiles(new File(['字,b\n1,2\n'], 'a.csv'))
  await take.click()
  await expect.element(screen.getByText(/^已导入 a.csv/)).toBeVisible()
  chooseFiles(new File([], 'empty.csv'))
  await take.click()
  await expect.element(screen.getByText('导入失败：文件是空的，请重新选择')).toBeVisible()
  const gbk = Uint8Array.from([0xd7, 0xd6, ...strToU8(',b\n3,4')])
  chooseFiles(new File([gbk], 'b.csv'))
  await take.click()
  await screen.getByRole('button', { name: '开始处理' }).click()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出结果' }))
  expect(new TextDecoder('utf-8', { ignoreBOM: true }).decode(await file.arrayBuffer())).toBe(
    '\ufeff字,b\r\n1,2\r\n3,4',
  )
})

test('a document is made of Markdown, and an edit takes it away', async () => {
  const screen = await renderTool('markdown-to-document')
  await screen.getByRole('button', { name: '生成 Word 文档' }).click()
  await expect.element(screen.getByRole('button', { name: '导出 DOCX' })).toBeVisible()
  await screen.getByRole('textbox', { name: '文档内容' }).fill('# 新')
  await expect.element(screen.getByRole('button', { name: '导出 DOCX' })).not.toBeInTheDocument()
})
