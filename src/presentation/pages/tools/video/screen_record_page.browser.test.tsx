import { afterEach, expect, test, vi } from 'vitest'
import { readMediaInfo } from '@/platform/media/media_reader'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.restoreAllMocks())

/** A window with odd sides, in which something moves. */
function shareWindow(): MediaStream {
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: 161, height: 91 })
  const context = canvas.getContext('2d')
  const paint = (time: number) => {
    context?.fillRect(time % 100, 0, 10, 91)
    requestAnimationFrame(paint)
  }
  paint(0)
  const stream = canvas.captureStream()
  vi.spyOn(navigator.mediaDevices, 'getDisplayMedia').mockResolvedValue(stream)
  return stream
}

test('the screen is recorded until the user ends it in the browser, and saved', async () => {
  const [track] = shareWindow().getVideoTracks()
  const screen = await renderTool('screen-record')
  await screen.getByRole('button', { name: '开始录制' }).click()
  await expect.element(screen.getByText(/^00:\d\d:(?!00)\d\d$/)).toBeVisible()
  track?.dispatchEvent(new Event('ended'))
  await expect.element(screen.getByText(/^录制完成 · \d+ KB$/)).toBeVisible()
  expect(track?.readyState).toBe('ended')

  const file = await fileSavedBy(screen.getByRole('button', { name: '导出录屏' }))
  await expect.element(screen.getByText(/（screen-recording.mp4）$/)).toBeVisible()
  const { video } = await readMediaInfo(file)
  expect(video).toMatchObject({ codec: 'h264', width: 160, height: 90 })

  // Whoever turns away from the next one keeps what is there.
  vi.mocked(navigator.mediaDevices.getDisplayMedia).mockRejectedValue(new DOMException('', 'NotAllowedError'))
  await screen.getByRole('button', { name: '重新录制' }).click()
  await expect.element(screen.getByText(/^没有允许录制屏幕/)).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '导出录屏' })).toBeEnabled()
})

test('a recording that begins after the page has closed ends at once', async () => {
  const stream = shareWindow()
  let allow = () => {}
  vi.mocked(navigator.mediaDevices.getDisplayMedia).mockReturnValue(
    new Promise((resolve) => {
      allow = () => resolve(stream)
    }),
  )
  const screen = await renderTool('screen-record')
  await screen.getByRole('button', { name: '开始录制' }).click()
  await expect.poll(() => vi.mocked(navigator.mediaDevices.getDisplayMedia)).toHaveBeenCalled()
  await screen.unmount()
  allow()
  await expect.poll(() => stream.getVideoTracks()[0]?.readyState).toBe('ended')
})
