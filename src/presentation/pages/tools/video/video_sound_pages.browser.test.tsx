import { expect, test } from 'vitest'
import clipAddress from '@/platform/media/second_with_sound.mp4?url'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'

const clip = new File([await (await fetch(clipAddress)).arrayBuffer()], 'clip.mp4')

test.each([
  ['video-speed', '应用变速', '2x', /^变速完成 · 输出约 0.5 秒/, '导出变速视频', 'clip-2.0x.mp4'],
  ['video-volume', '应用音量增益', '+6 dB', /^音量处理完成 · 振幅倍率 2.00/, '导出调整视频', 'clip-volume-+6db.mp4'],
  ['video-mute', '移除音轨', undefined, /^静音视频已生成/, '导出静音视频', 'clip-muted.mp4'],
  ['video-extract-audio', '提取音频', undefined, /^提取完成 · audio\/wav/, '导出音频文件', 'clip-audio.wav'],
])('%s changes the sound and saves it', async (id, action, setting, done, label, fileName) => {
  const screen = await renderTool(id)
  chooseFiles(clip)
  await screen.getByRole('button', { name: '点击选择视频' }).click()
  const work = screen.getByRole('button', { name: action })
  await expect.element(work).toBeVisible()
  if (setting) await screen.getByText(setting, { exact: true }).click()
  await work.click()
  await expect.element(screen.getByText(done)).toBeVisible()
  await screen.getByRole('button', { name: label }).click()
  await expect.element(screen.getByText(`（${fileName}）`)).toBeVisible()
})
