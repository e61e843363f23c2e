import { afterEach, expect, test, vi } from 'vitest'
import clipAddress from '@/platform/media/second_with_sound.mp4?url'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

afterEach(() => vi.restoreAllMocks())

const content = await (await fetch(clipAddress)).arrayBuffer()
const clip = (name = 'clip.mp4') => new File([content], name)

test('a clip is made smaller, seen and saved; other settings drop the result', async () => {
  const screen = await renderTool('video-compress')
  chooseFiles(clip())
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText(/^源文件 \d+ KB · 64 × 48$/)).toBeVisible()
  await expect.element(screen.getByText('输出 48 × 36')).toBeVisible()

  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByLabelText('处理后的视频')).toBeVisible()
  await expect.element(screen.getByText('压缩后')).toBeVisible()
  await screen.getByRole('button', { name: '导出压缩视频' }).click()
  await expect.element(screen.getByText(/^压缩视频已导出到 .*（clip-compressed.mp4）$/)).toBeVisible()

  await screen.getByText('原尺寸').click()
  await expect.element(screen.getByText('预计上限')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '开始压缩' })).toBeEnabled()

  // What can't be read changes nothing but the notice.
  chooseFiles(new File(['hello'], 'text.mp4'))
  await screen.getByRole('button', { name: '更换视频' }).click()
  await expect.element(screen.getByText(/^clip.mp4 · 64 × 48/)).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '开始压缩' })).toBeEnabled()
})
