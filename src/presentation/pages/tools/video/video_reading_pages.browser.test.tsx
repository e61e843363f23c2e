import { unzipSync } from 'fflate'
import { afterEach, expect, test, vi } from 'vitest'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { doubleTap } from '@/presentation/testing/double_tap'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import clipAddress from './three_seconds.mp4?url'

afterEach(() => vi.restoreAllMocks())

const clip = new File([await (await fetch(clipAddress)).arrayBuffer()], 'My Clip.final.mp4')
const text = new File(['hello'], 'text.mp4')

test('what is known of a clip is shown and saved; a file that is none changes nothing', async () => {
  const screen = await renderTool('video-info')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText('64 × 48')).toBeVisible()
  await expect.element(screen.getByText('1.333')).toBeVisible()

  const report = await fileSavedBy(screen.getByRole('button', { name: '导出报告' }))
  await expect.element(screen.getByText(/（My Clip.final-info.json）$/)).toBeVisible()
  expect(JSON.parse(await report.text())).toMatchObject({ fileName: clip.name, codec: 'h264', byteLength: clip.size })

  chooseFiles(text)
  await screen.getByRole('button', { name: '更换文件' }).click()
  await expect.element(screen.getByText('无法识别该文件，请选择视频或音频文件')).toBeVisible()
  await expect.element(screen.getByText('64 × 48')).toBeVisible()
})

test('a picture is taken where the clip was stopped, and dropped when it moves on', async () => {
  const screen = await renderTool('video-screenshot')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText('0:02 / 0:03')).toBeVisible()
  const video = screen.getByLabelText('原视频').element() as HTMLVideoElement
  await expect.poll(() => video.readyState).toBeGreaterThan(HTMLMediaElement.HAVE_METADATA)
  expect(video.currentTime).toBeCloseTo(1.5, 1)
  video.currentTime = 0.75
  await expect.element(screen.getByText('0:01 / 0:03')).toBeVisible()

  await screen.getByRole('button', { name: '截取当前帧' }).click()
  await expect.element(screen.getByText('已截取 0:01 画面')).toBeVisible()
  const picture = await fileSavedBy(screen.getByRole('button', { name: '导出 PNG' }))
  await expect.element(screen.getByText(/（My Clip.final-0.75s.png）$/)).toBeVisible()
  expect(await createImageBitmap(picture)).toMatchObject({ width: 64, height: 48 })

  chooseFiles(text)
  await screen.getByRole('button', { name: '更换视频' }).click()
  await expect.element(screen.getByText('无法识别该文件，请选择视频或音频文件')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '导出 PNG' })).toBeEnabled()

  await screen.getByRole('button', { name: '增加时间' }).click()
  await expect.element(screen.getByRole('button', { name: '截取当前帧' })).toBeEnabled()
  await expect.poll(() => video.currentTime).toBeCloseTo(0.783, 2)
  await screen.getByRole('button', { name: '减少时间' }).click()
  await expect.poll(() => video.currentTime).toBeCloseTo(0.75, 2)
})

test('pictures from all over a clip are saved together', async () => {
  const screen = await renderTool('video-thumbnails')
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await screen.getByText('4 张').click()
  await screen.getByRole('button', { name: '生成缩略图' }).click()
  await expect.element(screen.getByText('4 张缩略图已生成')).toBeVisible()
  const archive = await fileSavedBy(screen.getByRole('button', { name: '导出 ZIP' }))
  await expect.element(screen.getByText(/（My Clip.final-thumbnails.zip）$/)).toBeVisible()
  expect(Object.keys(unzipSync(new Uint8Array(await archive.arrayBuffer())))).toEqual([
    'thumbnail-01-0.60s.png',
    'thumbnail-02-1.20s.png',
    'thumbnail-03-1.80s.png',
    'thumbnail-04-2.40s.png',
  ])

  // Put together anew for each tap, and yet saved once.
  await new Promise((next) => setTimeout(next, 500))
  const download = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await doubleTap(screen.getByRole('button', { name: '导出 ZIP' }))
  await new Promise((next) => setTimeout(next, 300))
  expect(download).toHaveBeenCalledOnce()
})
