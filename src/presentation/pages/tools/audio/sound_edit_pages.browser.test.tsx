import { unzipSync } from 'fflate'
import { afterEach, expect, test, vi } from 'vitest'
import { encode } from '@/domain/services/audio/wav_codec'
import { audioService } from '@/platform/workers/audio/audio_worker'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.restoreAllMocks())

/** Half as loud as can be, but for the first second, which is silent. */
function soundFile(name: string, seconds: number): File {
  const sampleRate = 8000
  const read = (block: Float64Array, first: number) => {
    for (let i = 0; i < block.length; i++) block[i] = first + i < sampleRate ? 0 : 0.5
  }
  return new File([encode({ sampleRate, channels: 1, frames: seconds * sampleRate, read }).bytes], name)
}

// The second is a WAV too, but its name sends it the way of compressed sounds: decoded by the browser, piece by piece.
test.each(['声音.wav', '声音.mp3'])('of %s only the chosen part is saved, and a change drops it', async (name) => {
  const screen = await renderTool('audio-trim')
  chooseFiles(soundFile(name, 4.04))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText('音频已就绪 · 0:04.0')).toBeVisible()

  await screen.getByRole('slider', { name: '开始' }).fill('1')
  // Moved away and back, the end is the sound's own again.
  for (const place of ['2', '4.1']) await screen.getByRole('slider', { name: '结束' }).fill(place)
  await screen.getByRole('button', { name: '减少结束时间' }).click()
  await screen.getByRole('button', { name: '应用裁剪' }).click()
  await expect.element(screen.getByText('处理完成 · 0:02.9 · 16-bit PCM')).toBeVisible()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出 WAV' }))
  expect(file.name).toBe('声音-trimmed.wav')
  const sound = await new OfflineAudioContext(1, 1, 8000).decodeAudioData(await file.arrayBuffer())
  expect(sound.duration).toBeCloseTo(2.94)
  expect(Math.min(...sound.getChannelData(0))).toBeCloseTo(0.5)

  await screen.getByRole('button', { name: '增加开始时间' }).click()
  await expect.element(screen.getByRole('button', { name: '应用裁剪' })).toBeVisible()
})

test('where the browser decodes no sounds, the result says how loud it is all the same', async () => {
  const screen = await renderTool('audio-volume')
  chooseFiles(soundFile('声音.mp3', 2))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText('音频已就绪 · 0:02.0')).toBeVisible()
  vi.spyOn(audioService, 'run').mockResolvedValueOnce(undefined)
  await screen.getByRole('button', { name: '调节音量' }).click()
  await expect.element(screen.getByText(/^0:02 · .* · 峰值 50\.0%$/)).toBeVisible()
})

test.each([
  [
    'a renamed text',
    new File(['only a text, but one that is long enough for a header'], 'b.wav'),
    '无法识别该文件，请选择视频或音频文件',
  ],
  ['a recording of nothing', soundFile('b.wav', 0), '文件里没有声音'],
])('%s is refused, and the sound before stays', async (_, file, sentence) => {
  const screen = await renderTool('audio-volume')
  chooseFiles(soundFile('a.wav', 2))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText(/^a\.wav · 0:02/)).toBeVisible()
  chooseFiles(file)
  await screen.getByRole('button', { name: '更换音频' }).click()
  await expect.element(screen.getByText(sentence)).toBeVisible()
  await expect.element(screen.getByText(/^a\.wav · 0:02/)).toBeVisible()
})

test('of several recordings the long enough ones are cut and packed, whatever their kind', async () => {
  const screen = await renderTool('audio-trim')
  await screen.getByRole('radiogroup', { name: '处理方式' }).getByText('批量去头尾').click()
  // Its name sends the second the way of compressed sounds.
  const recordings = [soundFile('a.wav', 8), soundFile('a.m4a', 9), soundFile('b.wav', 5)]
  chooseFiles(...recordings, new File(['no sound'], 'c.mp3'), new File([], 'd.amr'))
  await screen.getByRole('button', { name: '选择多个音频' }).last().click()
  await screen.getByRole('button', { name: '处理 5 个文件' }).click()
  await expect.element(screen.getByText('批量处理完成 · 成功 2，失败 3')).toBeVisible()
  await expect.element(screen.getByText('音频仅 0:05.0，不足以去除设定首尾')).toBeVisible()
  const archive = await fileSavedBy(screen.getByRole('button', { name: '导出 ZIP' }))
  expect(archive.name).toBe('a-批量去头尾.zip')
  const entries = unzipSync(new Uint8Array(await archive.arrayBuffer()))
  expect(Object.entries(entries).map(([name, { length }]) => [name, length])).toEqual([
    ['a-trimmed.wav', 32_044],
    ['a-trimmed (2).wav', 48_044],
  ])

  await screen.getByText('仅去头 3 秒').click()
  await expect.element(screen.getByRole('button', { name: '处理 5 个文件' })).toBeVisible()
})
