import { afterEach, expect, test, vi } from 'vitest'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.restoreAllMocks())

test('a file becomes Base64; one that is too large is refused unread and leaves the result', async () => {
  const screen = await renderTool('file-base64-converter')
  const pick = screen.getByRole('button', { name: '选择文件' })
  chooseFiles(new File(['ABC'], 'a.PNG'))
  await pick.click()
  await expect.element(screen.getByText('a.PNG 已在本地转换')).toBeVisible()
  await expect.element(screen.getByText('image/png · 3 B')).toBeVisible()
  await expect.element(screen.getByText('QUJD')).toBeVisible()

  const large = new File(['x'], 'b.png')
  const read = vi.spyOn(large, 'arrayBuffer')
  chooseFiles(Object.defineProperty(large, 'size', { value: 20 * 1024 * 1024 + 1 }))
  await pick.click()
  await expect.element(screen.getByText('读取失败：文件不能超过 20 MB')).toBeVisible()
  await expect.element(screen.getByText('QUJD')).toBeVisible()
  expect(read).not.toHaveBeenCalled()
})

test('Base64 becomes a file again, and the typed text survives the other direction', async () => {
  const screen = await renderTool('file-base64-converter')
  await screen.getByText('Base64 转文件').click()
  await screen.getByLabelText('Base64 内容').fill('data:image/png;base64,QU JD')
  await screen.getByRole('button', { name: '校验并还原' }).click()
  await expect.element(screen.getByText('内容有效，可以导出 PNG 文件')).toBeVisible()
  await screen.getByRole('button', { name: '导出' }).click()
  await expect.element(screen.getByText(/^已导出到 .*（tessel-decoded.png）$/)).toBeVisible()
  await screen.getByText('文件转 Base64').click()
  await screen.getByText('Base64 转文件').click()
  await expect.element(screen.getByLabelText('Base64 内容')).toHaveTextContent('data:image/png;base64,QU JD')
  await expect.element(screen.getByText('校验后显示文件信息')).toBeVisible()

  await screen.getByRole('button', { name: '校验并还原' }).click()
  await expect.element(screen.getByText('tessel-decoded.png')).toBeVisible()
  await screen.getByLabelText('Base64 内容').fill('QUJDRA==')
  await expect.element(screen.getByText('校验后显示文件信息')).toBeVisible()
})
