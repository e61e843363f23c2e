import { afterEach, expect, test, vi } from 'vitest'
import { readMediaInfo } from '@/platform/media/media_reader'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import clipAddress from './three_seconds.mp4?url'

afterEach(() => vi.restoreAllMocks())

const content = await (await fetch(clipAddress)).arrayBuffer()

test('clips are joined in their order and saved; another list drops the result', async () => {
  const screen = await renderTool('video-merge')
  chooseFiles(new File([content], 'first.mp4'), new File(['hello'], 'text.mp4'), new File([content], 'second.mp4'))
  await screen.getByRole('button', { name: '请至少选择两个视频' }).click()
  await expect.element(screen.getByText(/^text.mp4：无法识别该文件/)).toBeVisible()
  await screen.getByRole('button', { name: '开始合并（2 个视频）' }).click()
  await expect.element(screen.getByText('视频合并完成，可以导出 MP4')).toBeVisible()

  const file = await fileSavedBy(screen.getByRole('button', { name: '导出合并视频' }))
  await expect.element(screen.getByText(/（first-合并.mp4）$/)).toBeVisible()
  const info = await readMediaInfo(file)
  expect(info).toMatchObject({ durationSeconds: expect.closeTo(6, 1), video: { width: 64 }, audio: { codec: 'aac' } })

  await screen.getByRole('button', { name: '移除 first.mp4' }).click()
  await expect.element(screen.getByRole('button', { name: '开始合并（1 个视频）' })).toBeDisabled()
})

test('of a clip that breaks off, one hears how much is there before it is joined', async () => {
  const screen = await renderTool('video-merge')
  chooseFiles(new File([content.slice(0, 2800)], 'half.mp4'), new File([content], 'whole.mp4'))
  await screen.getByRole('button', { name: '请至少选择两个视频' }).click()
  await expect.element(screen.getByText(/^half.mp4：文件不完整：0:03.0 中只有前 0:0[12].\d 能读取$/)).toBeVisible()
})

test('a clip plays backwards, without its sound unless that is wanted; leaving meanwhile asks first', async () => {
  const screen = await renderTool('video-reverse')
  chooseFiles(new File([content], 'clip.mp4'))
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  await expect.element(screen.getByText('仅倒放画面，输出视频将静音')).toBeVisible()
  await screen.getByRole('button', { name: '开始倒放' }).click()
  await screen.getByRole('button', { name: '返回' }).click()
  await screen.getByRole('button', { name: '留下' }).click()
  await expect.element(screen.getByText('倒放处理完成，可以导出预览')).toBeVisible()
  await screen.getByRole('button', { name: '导出倒放视频' }).click()
  await expect.element(screen.getByText(/（clip-倒放.mp4）$/)).toBeVisible()
})
