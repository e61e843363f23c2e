import { afterEach, expect, test, vi } from 'vitest'
import { canvasOf } from '@/platform/images/canvas'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import { systemBack } from '@/presentation/testing/system_back'

afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

/** A white sheet on a dark table. */
async function photo(name: string, width = 800, height = 600): Promise<File> {
  const { canvas, context } = canvasOf(width, height)
  context.fillStyle = '#402c1c'
  context.fillRect(0, 0, width, height)
  context.fillStyle = '#eee'
  context.fillRect(width / 4, height / 8, width / 2, (height * 3) / 4)
  return new File([await canvas.convertToBlob()], name, { type: 'image/png' })
}

const notPicture = () => new File(['hello'], 'fake.jpg')

test('a photo becomes a scan; a moved corner drops it, and a file that is no photo leaves everything', async () => {
  const screen = await renderTool('photo-to-scan')
  chooseFiles(await photo('a.png'))
  await screen.getByRole('button', { name: '选择照片' }).click()
  await expect.element(screen.getByText('照片 · 800 × 600')).toBeVisible()
  await screen.getByRole('button', { name: '生成扫描件' }).click()
  await expect.element(screen.getByText(/^已生成扫描件 · (39|40)\d × 4[45]\d · /)).toBeVisible()

  chooseFiles(notPicture())
  await screen.getByRole('button', { name: '更换照片' }).click()
  await expect.element(screen.getByText('无法识别该图片格式，请选择 JPG、PNG 或 WebP 照片')).toBeVisible()
  await screen.getByText('PDF', { exact: true }).click()
  const file = await fileSavedBy(screen.getByRole('button', { name: '保存 PDF' }))
  await expect.element(screen.getByText(/^已保存到 .*（照片-扫描件.pdf）$/)).toBeVisible()
  expect(await file.slice(0, 8).text()).toBe('%PDF-1.4')

  const corner = screen.getByRole('button', { name: '左上角' }).element() as HTMLElement
  const before = corner.style.left
  corner.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', bubbles: true }))
  await expect.element(screen.getByRole('button', { name: '生成扫描件' })).toBeVisible()
  expect(corner.style.left).not.toBe(before)
  await expect.element(screen.getByText('扫描件预览')).not.toBeInTheDocument()
})

test('album pictures become pages in the chosen order; a removed page drops the PDF', async () => {
  const screen = await renderTool('scan-to-pdf')
  chooseFiles(await photo('wide.png'), notPicture(), await photo('high.png', 300, 900))
  await screen.getByRole('button', { name: '从相册添加' }).click()
  // Taken out and put in again, the first comes last.
  await screen.getByRole('button', { name: 'wide.png' }).click()
  await screen.getByRole('button', { name: 'wide.png' }).click()
  await screen.getByRole('button', { name: '添加 3 张' }).click()
  await expect.element(screen.getByText('调整纸张四角 2/3')).toBeVisible()
  await expect.element(screen.getByText('已自动识别纸张边界，四角可拖动微调')).toBeVisible()
  await screen.getByRole('button', { name: '全部完成' }).click()
  await expect.element(screen.getByText('第 2 页')).toBeVisible()
  await systemBack()
  await expect.element(screen.getByText('离开并丢掉这 2 页？')).toBeVisible()
  await screen.getByRole('button', { name: '留下' }).click()
  await screen.getByRole('button', { name: '生成 PDF' }).click()
  const file = await fileSavedBy(screen.getByRole('button', { name: '保存 PDF' }))
  await expect.element(screen.getByText(/^已保存到 .*（scan_\d{8}_\d{4}\.pdf）$/)).toBeVisible()
  const pdf = await file.text()
  expect([...pdf.matchAll(/\/Width (\d+)/g)].map(([, width]) => width)).toEqual([
    expect.stringMatching(/^1[45]\d$/),
    expect.stringMatching(/^(39|40)\d$/),
  ])

  await screen.getByRole('button', { name: '移除 第 1 页' }).click()
  await expect.element(screen.getByRole('button', { name: '生成 PDF' })).toBeVisible()
})

test('a shot is pulled straight, and leaving the camera asks whether to keep it', async () => {
  const canvas = document.createElement('canvas')
  canvas.width = 640
  canvas.height = 480
  canvas.getContext('2d')?.fillRect(0, 0, 640, 480)
  const open = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  open.mockRejectedValueOnce(new DOMException('no', 'NotAllowedError'))
  open.mockImplementation(async () => canvas.captureStream(10))
  // Some phones promise stills and never take one: the picture on the screen serves.
  vi.stubGlobal(
    'ImageCapture',
    class {
      takePhoto = () => Promise.reject(new Error('no still'))
    },
  )
  const drawing = setInterval(() => canvas.getContext('2d')?.fillRect(0, 0, 640, 480), 50)

  const screen = await renderTool('scan-to-pdf')
  await expect.element(screen.getByText('扫描页面')).toBeVisible()
  const place = () => screen.getByText('扫描页面').element().getBoundingClientRect().top
  const before = place()
  await screen.getByText('点击开始扫描').click()
  await expect.element(screen.getByText('没有相机权限，请在系统设置里允许后重试')).toBeVisible()
  await screen.getByRole('button', { name: '重试' }).click()
  await screen.getByRole('button', { name: '拍照' }).click()
  await screen.getByRole('button', { name: '完成这一页' }).click()
  await expect.element(screen.getByText('已拍 1 页 · 最多 30 页')).toBeVisible()
  await screen.getByRole('button', { name: '关闭' }).click()
  await screen.getByRole('button', { name: '保留', exact: true }).click()
  await expect.element(screen.getByText('第 1 页')).toBeVisible()
  expect(place()).toBe(before)
  clearInterval(drawing)
})
