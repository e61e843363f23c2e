import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

const pdf = (name: string, text = '') => new File([`%PDF-1.7 ${text}`], name)

beforeEach(() => {
  vi.stubEnv('VITE_FUNCTIONS_ORIGIN', 'https://functions.example')
  vi.spyOn(CloudSyncController, 'authorized').mockImplementation((call) => call('token'))
})

/** Answers the gateway's calls with this reply, and every download with a small file. */
function answer(reply: unknown) {
  const real = window.fetch
  vi.spyOn(window, 'fetch').mockImplementation(async (address, request) => {
    const url = String(address)
    if (url.includes('/api/functions/call')) return Response.json(reply)
    return url.includes('/api/v1/http/cors') ? new Response('%PDF-') : real(address, request)
  })
}

test('a result belongs to its file and settings; a refusal keeps the file', async () => {
  const screen = await renderTool('pdf-compress')
  chooseFiles(pdf('报告.pdf', 'long'))
  await screen.getByRole('button', { name: '选择 PDF 文件' }).last().click()
  await expect.element(screen.getByText('报告.pdf')).toBeVisible()
  chooseFiles(new File(['GIF89a'], '图.pdf'))
  await screen.getByRole('button', { name: '更换 PDF' }).click()
  await expect.element(screen.getByText('已跳过：1 个文件已损坏，或内容与扩展名不符')).toBeVisible()

  answer({ code: 422, message: '「报告.pdf」有密码保护，请先解除密码再处理' })
  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByText(/有密码保护/)).toBeVisible()
  answer({ data: { url: 'name', filename: '报告-压缩.pdf' } })
  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByText('报告-压缩.pdf')).toBeVisible()
  await screen.getByText('极致压缩').click()
  await expect.element(screen.getByRole('button', { name: '开始压缩' })).toBeVisible()
  chooseFiles(new File(['%PDF-'], '小.pdf'))
  await screen.getByRole('button', { name: '更换 PDF' }).click()
  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByText(/^这个 PDF 按所选强度不会更小/)).toBeVisible()
})

test('several files are taken once each, and too few of them get a sentence', async () => {
  const screen = await renderTool('pdf-merge')
  chooseFiles(pdf('a.pdf'), pdf('a.pdf'), new File(['a'], 'b.docx'), new File([], 'c.pdf'))
  await screen.getByRole('button', { name: '选择 PDF（可多选）' }).last().click()
  const skipped = '已跳过：1 个文件格式不支持，1 个文件已损坏，或内容与扩展名不符，1 个文件已在列表中'
  await expect.element(screen.getByText(skipped)).toBeVisible()
  await screen.getByRole('button', { name: '开始合并' }).click()
  await expect.element(screen.getByText('请至少选择 2 个 PDF 文件')).toBeVisible()
})

test.each([
  ['pdf-encrypt', '开始加密', { 设置密码: 'abc' }, '打开密码至少 4 位'],
  ['pdf-encrypt', '开始加密', { 设置密码: 'abcd', 再次输入密码: 'abc' }, '两次输入的密码不一致'],
  ['pdf-watermark', '添加水印', { '指定页码（可选）': '1;3' }, '页码格式应为英文逗号分隔的数字，例如 1,3,5'],
  ['pdf-signature', '添加签名', { 签名文字: '张三', '边距（点）': '201' }, '边距请填 0–200 之间的整数（单位：点）'],
])('%s checks its settings before anything is sent', async (id, action, typed, sentence) => {
  const screen = await renderTool(id)
  chooseFiles(pdf('a.pdf'))
  await screen.getByRole('button', { name: '选择 PDF 文件' }).last().click()
  for (const [label, text] of Object.entries(typed)) await userEvent.fill(screen.getByLabelText(label), text)
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByText(sentence)).toBeVisible()
})

test('a Word document is taken for one only when it is', async () => {
  const screen = await renderTool('pdf-word')
  chooseFiles(pdf('报告.PDF'))
  await screen.getByRole('button', { name: '选择 PDF 文件' }).last().click()
  answer({ data: { url: 'name' } })
  await screen.getByRole('button', { name: '开始转换' }).click()
  await expect.element(screen.getByText('转换结果不是有效的 Word 文档，请重试')).toBeVisible()
})
