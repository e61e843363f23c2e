import { unzipSync } from 'fflate'
import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { canvasOf } from '@/platform/images/canvas'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import clipAddress from './three_seconds.mp4?url'

afterEach(() => vi.restoreAllMocks())

const content = await (await fetch(clipAddress)).arrayBuffer()
const clip = new File([content], 'clip.mp4')

test('a clip is made smaller, seen, saved and ready to be shared; other settings drop the result', async () => {
  Object.assign(navigator, { canShare: ({ files }: ShareData) => files?.[0]?.type === 'video/mp4' })
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone')
  const screen = await renderTool('video-compress')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText(/^源文件 \d+ KB · 64 × 48$/)).toBeVisible()
  await expect.element(screen.getByText('输出 48 × 36')).toBeVisible()

  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByLabelText('处理后的视频')).toBeVisible()
  await expect.element(screen.getByText('压缩后')).toBeVisible()
  await screen.getByRole('button', { name: '导出压缩视频' }).click()
  await expect.element(screen.getByText(/^压缩视频已导出到 .*（clip-compressed.mp4）$/)).toBeVisible()

  await expect.element(screen.getByRole('button', { name: '分享文件' })).toBeVisible()
  await expect.element(screen.getByText('要存进相册，请点“分享文件”，再选“存储视频”')).toBeVisible()

  await screen.getByText('原尺寸').click()
  await expect.element(screen.getByText('预计上限')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '分享文件' })).not.toBeInTheDocument()
  await expect.element(screen.getByRole('button', { name: '开始压缩' })).toBeEnabled()

  // What can't be read changes nothing but the notice.
  chooseFiles(new File(['hello'], 'text.mp4'))
  await screen.getByRole('button', { name: '更换视频' }).click()
  await expect.element(screen.getByText(/^clip.mp4 · 64 × 48/)).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '开始压缩' })).toBeEnabled()
})

test('of a clip that breaks off, one hears how much is there', async () => {
  const screen = await renderTool('video-trim')
  chooseFiles(new File([content.slice(0, 2800)], 'half.MOV'))
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText(/^文件不完整：0:03.0 中只有前 0:0[12].\d 能读取$/)).toBeVisible()
  await screen.getByRole('button', { name: '裁剪视频' }).click()
  await expect.element(screen.getByText(/^裁剪完成/)).toBeVisible()
})

test('both ends of a clip are moved, and what lies between is kept', async () => {
  const screen = await renderTool('video-trim')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  const end = screen.getByRole('slider', { name: '保留区间终点' })
  await expect.element(end).toBeVisible()
  end.element().focus()
  // The ends never meet.
  await userEvent.keyboard('{Home}{ArrowRight>39/}')
  await expect.element(screen.getByText('0:01.5')).toBeVisible()
  await screen.getByRole('button', { name: '减少结束时间' }).click()

  await screen.getByRole('button', { name: '裁剪视频' }).click()
  await expect.element(screen.getByText(/^裁剪完成 · 0:01.1 · \d+ KB$/)).toBeVisible()
  const video = screen.getByLabelText('处理后的视频').element() as HTMLVideoElement
  await expect.poll(() => video.duration).toBeCloseTo(1.1, 0)

  const later = screen.getByRole('button', { name: '增加开始时间' })
  const start = screen.getByRole('slider', { name: '保留区间起点' })
  later.element().dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  // Held, it goes on.
  await expect.element(start).toHaveAttribute('aria-valuetext', '0:01.2')
  dispatchEvent(new PointerEvent('pointerup'))
})

test('the pieces of a clip are played and saved, alone and together', async () => {
  const screen = await renderTool('video-split')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText('预计生成 3 段 · 单次最多 8 段')).toBeVisible()
  await screen.getByRole('button', { name: '开始分割' }).click()
  await expect.element(screen.getByText('视频分割完成 · 共 3 段')).toBeVisible()
  await screen.getByRole('button', { name: /^2 第 2 段/ }).click()
  await expect.element(screen.getByLabelText('第 2 段', { exact: true })).toBeVisible()
  await screen.getByRole('button', { name: '导出第 2 段' }).click()
  await expect.element(screen.getByText(/^第 2 段已导出到 .*（clip-part-02.mp4）$/)).toBeVisible()

  const archive = await fileSavedBy(screen.getByRole('button', { name: '导出全部 ZIP' }))
  await expect.element(screen.getByText(/^全部分段已打包到 .*（clip-split.zip）$/)).toBeVisible()
  const names = Object.keys(unzipSync(new Uint8Array(await archive.arrayBuffer())))
  expect(names).toEqual(['clip-part-01.mp4', 'clip-part-02.mp4', 'clip-part-03.mp4'])
})

test('a part of a clip becomes an animation', async () => {
  const screen = await renderTool('video-to-gif')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await screen.getByText('8 帧', { exact: true }).click()
  await screen.getByRole('button', { name: '生成 GIF' }).click()
  await expect.element(screen.getByText(/^GIF 已生成 · 8 帧 · \d+ KB$/)).toBeVisible()

  const gif = await fileSavedBy(screen.getByRole('button', { name: '导出 GIF' }))
  await expect.element(screen.getByText(/^GIF 已导出到 .*（clip-clip.gif）$/)).toBeVisible()
  const decoder = new ImageDecoder({ type: 'image/gif', data: await gif.arrayBuffer() })
  const { image } = await decoder.decode({ frameIndex: 7 })
  expect([image.codedWidth, image.codedHeight, image.duration]).toEqual([64, 48, 130_000])

  const end = screen.getByRole('slider', { name: '保留区间终点' })
  end.element().focus()
  await userEvent.keyboard('{Home}')
  await screen.getByRole('button', { name: '生成 GIF' }).click()
  await expect.element(screen.getByText('截取区间至少需要 0.2 秒')).toBeVisible()
})

test('a mark is seen where it will lie, and is laid over the clip', async () => {
  const screen = await renderTool('video-watermark')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText(/^已载入 clip.mp4/)).toBeVisible()

  const { canvas, context } = canvasOf(20, 10)
  context.fillRect(0, 0, 20, 10)
  chooseFiles(new File([await canvas.convertToBlob()], 'mark.png'))
  // The main button asks for what is missing.
  await screen.getByRole('button', { name: '选择水印图片' }).last().click()
  await expect.element(screen.getByText('已载入水印 mark.png')).toBeVisible()
  const still = screen.getByAltText('加上水印的画面').element()
  const place = () => {
    const [whole, mark] = [still, still.parentElement?.querySelector('canvas')].map((part) =>
      part?.getBoundingClientRect(),
    )
    return whole && mark && [(mark.left - whole.left) / whole.width, mark.width / whole.width]
  }
  expect(place()?.map((share) => share.toFixed(3))).toEqual(['0.765', '0.200'])
  await screen.getByText('左上').click()
  expect(place()?.map((share) => share.toFixed(3))).toEqual(['0.035', '0.200'])

  await screen.getByRole('button', { name: '生成水印视频' }).click()
  await expect.element(screen.getByText(/^水印视频完成 · \d+ KB · 无音轨$/)).toBeVisible()
  await screen.getByRole('button', { name: '导出水印视频' }).click()
  await expect.element(screen.getByText(/^水印视频已导出到 .*（clip-watermark.mp4）$/)).toBeVisible()
})
