import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import clipAddress from './three_seconds.mp4?url'

const clip = new File([await (await fetch(clipAddress)).arrayBuffer()], 'clip.mp4')

async function openClip(tool: string) {
  const screen = await renderTool(tool)
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText(/^clip.mp4 · 64 × 48/)).toBeVisible()
  return screen
}

type Screen = Awaited<ReturnType<typeof openClip>>

/** The size in which the browser plays what was made. */
async function playedSize(screen: Screen): Promise<string> {
  await expect.element(screen.getByLabelText('处理后的视频')).toBeVisible()
  const video = screen.getByLabelText('处理后的视频').element() as HTMLVideoElement
  await expect.poll(() => video.videoWidth).toBeGreaterThan(0)
  return `${video.videoWidth} × ${video.videoHeight}`
}

test('a clip is turned, and saved under a name that says so', async () => {
  const screen = await openClip('video-rotate')
  await screen.getByText('270°').click()
  await expect.element(screen.getByAltText('旋转 270° 后的画面')).toBeVisible()
  await screen.getByRole('button', { name: '应用旋转' }).click()
  expect(await playedSize(screen)).toBe('48 × 64')
  await screen.getByRole('button', { name: '导出旋转视频' }).click()
  await expect.element(screen.getByText(/^旋转视频已导出到 .*（clip-rotated-270.mp4）$/)).toBeVisible()
})

test('width and height of a clip follow each other until they are set free', async () => {
  const screen = await openClip('video-resize')
  const [width, height] = [
    screen.getByRole('textbox', { name: /^宽度/ }),
    screen.getByRole('textbox', { name: /^高度/ }),
  ]
  await expect.element(width).toHaveValue('64')
  await screen.getByText('640', { exact: true }).click()
  await expect.element(height).toHaveValue('480')
  await height.fill('121')
  await expect.element(width).toHaveValue('161')
  await expect.element(screen.getByText('输出 162 × 122')).toBeVisible()
  await screen.getByRole('switch', { name: '锁定比例' }).click()
  await width.fill('200')
  await expect.element(height).toHaveValue('121')
  await screen.getByRole('button', { name: '调整视频尺寸' }).click()
  expect(await playedSize(screen)).toBe('200 × 122')
  await screen.getByRole('button', { name: '导出调整结果' }).click()
  await expect.element(screen.getByText(/^调整后视频已导出到 .*（clip-200x122.mp4）$/)).toBeVisible()

  await width.fill('很宽')
  await screen.getByRole('button', { name: '调整视频尺寸' }).click()
  await expect.element(screen.getByText('输出尺寸不能小于 160 × 90')).toBeVisible()
})

test('a clip gets another shape', async () => {
  const screen = await openClip('video-aspect-ratio')
  await screen.getByText('9:16').click()
  await screen.getByText('裁剪', { exact: true }).click()
  await expect.element(screen.getByText('输出 720 × 1280')).toBeVisible()
  await screen.getByRole('button', { name: '应用画面比例' }).click()
  expect(await playedSize(screen)).toBe('720 × 1280')
  await screen.getByRole('button', { name: '导出比例视频' }).click()
  await expect.element(screen.getByText(/^比例调整视频已导出到 .*（clip-9x16.mp4）$/)).toBeVisible()
})

test('looks and sliders recolour a clip; one that changes nothing is no work', async () => {
  const screen = await openClip('video-brightness')
  const work = screen.getByRole('button', { name: '应用视频调色' })
  await work.click()
  await expect.element(screen.getByText('请先选择预设或调整亮度、对比度、饱和度')).toBeVisible()

  await screen.getByText('暗调').click()
  await expect.element(screen.getByText('已应用“暗调”参数，处理前仍可微调')).toBeVisible()
  const brightness = screen.getByRole('slider', { name: '亮度' })
  expect((brightness.element() as HTMLInputElement).valueAsNumber).toBe(-0.15)
  // From between two steps it goes on to a step.
  brightness.element().focus()
  await userEvent.keyboard('{ArrowLeft}')
  await expect.element(brightness).toHaveValue('-0.2')
  await expect.element(screen.getByRole('radio', { name: '暗调' })).not.toBeChecked()

  await screen.getByText('黑白').click()
  await work.click()
  await expect.element(screen.getByText(/^视频调色完成 · \d+ KB · 无音轨$/)).toBeVisible()
  expect(await playedSize(screen)).toBe('64 × 48')
  const canvas = new OffscreenCanvas(1, 1).getContext('2d')
  canvas?.drawImage(screen.getByLabelText('处理后的视频').element() as HTMLVideoElement, 0, 0, 1, 1)
  const [red = 0, green, blue] = canvas?.getImageData(0, 0, 1, 1).data ?? []
  expect([green, blue]).toEqual([red, red])
})
