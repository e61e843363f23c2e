import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { codeService } from '@/platform/workers/scanning/code_worker'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

test('a barcode belongs to its content and kind', async () => {
  const screen = await renderTool('barcode-generator')
  const make = screen.getByRole('button', { name: '生成条形码' })
  await make.click()
  await expect.element(screen.getByRole('img', { name: '条形码' })).toBeVisible()
  await screen.getByLabelText('条码类型').selectOptions('EAN-13 · 13 位商品码')
  await expect.element(screen.getByText('生成后在这里预览')).toBeVisible()
  await make.click()
  await expect.element(screen.getByText('EAN-13 条码不能包含“T”，只能用数字')).toBeVisible()
  await screen.getByLabelText('条码内容').fill('６９０１２３４５６７８９２')
  await make.click()
  await expect.element(screen.getByRole('img', { name: '条形码' })).toBeVisible()
  await screen.getByRole('button', { name: '清空' }).click()
  await make.click()
  await expect.element(screen.getByText('请输入条形码内容')).toBeVisible()
})

test('a QR code belongs to its settings', async () => {
  const screen = await renderTool('qr')
  const make = screen.getByRole('button', { name: '生成二维码' })
  await make.click()
  await expect.element(screen.getByText('二维码已生成 · 25 模块 · 495 px')).toBeVisible()
  await screen.getByText('H', { exact: true }).click()
  await expect.element(screen.getByText(/已生成/)).not.toBeInTheDocument()
  for (const size of ['512.0', '']) {
    await screen.getByLabelText('输出尺寸 px').fill(size)
    await make.click()
    await expect.element(screen.getByText('请输入有效的输出尺寸')).toBeVisible()
  }
  await screen.getByLabelText('输出尺寸 px').fill(' 300px ')
  await make.click()
  await expect.element(screen.getByText('二维码已生成 · 29 模块 · 296 px')).toBeVisible()
})

test.each([
  ['qr', '文本、网址或联系方式'],
  ['barcode-generator', '条码内容'],
])('what is typed first into %s takes the place of the example', async (id, label) => {
  const screen = await renderTool(id)
  const content = screen.getByLabelText(label)
  await content.click()
  await userEvent.keyboard('AB')
  await expect.element(content).toHaveValue('AB')
  await content.click()
  await userEvent.keyboard('C')
  await expect.element(content).toHaveValue('ABC')
})

test('what was read of one picture never stands beside the failure of the next', async () => {
  const { bytes } = await codeService.run('generateQrCode', ['https://a.example', 'medium', 300, '#000', '#fff'])
  const screen = await renderTool('qr-code-scanner')
  chooseFiles(new File([bytes], 'code.png'))
  await screen.getByRole('button', { name: '选择二维码图片' }).last().click()
  await expect.element(screen.getByText('识别成功 · 网址')).toBeVisible()
  chooseFiles(new File(['hello'], 'text.png'))
  await screen.getByRole('button', { name: '更换图片' }).click()
  await expect.element(screen.getByText('无法读取图片，支持 PNG、JPEG、WebP 与 BMP')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制识别内容' })).not.toBeInTheDocument()
})
