import { afterEach, expect, test, vi } from 'vitest'
import type { Locator } from 'vitest/browser'
import { encode } from '@/domain/services/audio/wav_codec'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'
import birdsAddress from './sounds/birds.mp3?url'

afterEach(() => vi.restoreAllMocks())

/** Each channel has a level of its own. */
function soundFile(name: string, levels: readonly number[], { sampleRate = 16_000, seconds = 1 } = {}): File {
  const read = (block: Float64Array) => {
    for (let i = 0; i < block.length; i++) block[i] = levels[i % levels.length] ?? 0
  }
  return new File([encode({ sampleRate, channels: levels.length, frames: seconds * sampleRate, read }).bytes], name)
}

/** What a button saves, as the browser's own decoder hears it; the rate is the file's. */
async function soundSavedBy(button: Locator, name: string, sampleRate: number): Promise<AudioBuffer> {
  const file = await fileSavedBy(button)
  expect(file.name).toBe(name)
  return new OfflineAudioContext(1, 1, sampleRate).decodeAudioData(await file.arrayBuffer())
}

// The second differs from the first: then the media engine gives it the form of the first.
test.each([
  ['alike', [0.25, 0.25], 16_000],
  ['of two kinds', [0.25], 8000],
])('sounds %s are put one behind the other, in the order chosen', async (_, levels, sampleRate) => {
  const screen = await renderTool('audio-merge')
  const merge = screen.getByRole('button', { name: '拼接音频' })
  chooseFiles(soundFile('a.wav', levels, { sampleRate }))
  await screen.getByRole('button', { name: '添加文件' }).click()
  await expect.element(screen.getByText('已加入 a.wav')).toBeVisible()
  await expect.element(merge).toBeDisabled()
  chooseFiles(soundFile('b.wav', [0.5, 0.5], { seconds: 2 }), new File(['a text'], 'c.mp3'))
  await screen.getByRole('button', { name: '添加文件' }).click()
  await expect.element(screen.getByText(/^c\.mp3：/)).toBeVisible()

  await merge.click()
  await expect.element(screen.getByText('拼接完成 · 0:03')).toBeVisible()
  const sound = await soundSavedBy(screen.getByRole('button', { name: '导出 WAV' }), 'a-拼接.wav', sampleRate)
  expect([sound.numberOfChannels, sound.duration]).toEqual([levels.length, 3])
  const heard = [0.5, 2].map((seconds) => sound.getChannelData(0)[seconds * sampleRate])
  expect(heard.map((level) => level?.toFixed(1))).toEqual(['0.3', '0.5'])

  await screen.getByRole('button', { name: '移除 a.wav', exact: true }).click()
  await expect.element(merge).toBeDisabled()
})

test('a sound is converted, and named after what it has become', async () => {
  const screen = await renderTool('audio-convert')
  chooseFiles(soundFile('歌.wav', [0.5, 0.5]))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await screen.getByText('OPUS', { exact: true }).click()
  await expect.element(screen.getByText('位深')).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '转换编码' }).click()
  await expect.element(screen.getByText('已转换为 OPUS · 48000 Hz · 2 声道')).toBeVisible()
  const converted = await soundSavedBy(
    screen.getByRole('button', { name: '导出 OPUS' }),
    '歌-48000hz-opus.opus',
    48_000,
  )
  expect(converted.duration).toBeCloseTo(1, 1)

  await screen.getByText('单声道').click()
  await expect.element(screen.getByRole('button', { name: '转换编码' })).toBeVisible()
})

test('a compressed recording says how much smaller it is', async () => {
  const screen = await renderTool('audio-compress')
  chooseFiles(soundFile('a.b.wav', [0.5, 0.5], { sampleRate: 44_100 }))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByText('压缩完成，体积减少 75%')).toBeVisible()
  const smaller = await soundSavedBy(screen.getByRole('button', { name: '导出 WAV' }), 'a.b-compressed.wav', 22_050)
  expect(smaller.numberOfChannels).toBe(1)

  chooseFiles(soundFile('small.wav', [0.5]))
  await screen.getByRole('button', { name: '更换文件' }).click()
  await screen.getByRole('button', { name: '开始压缩' }).click()
  await expect.element(screen.getByText(/^这个文件已经很小/)).toBeVisible()
})

test('a packed sound becomes a smaller MP3, also behind a large cover and with another kind’s name', async () => {
  const screen = await renderTool('audio-compress')
  const birds = await (await fetch(birdsAddress)).blob()
  const cover = new Uint8Array(10 + 80 * 2 ** 14)
  cover.set([...new TextEncoder().encode('ID3'), 3, 0, 0, 0, 80, 0, 0])
  chooseFiles(new File([cover, birds], '鸟.m4a'))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await screen.getByText('极小体积 · 听清说话即可').click()
  await screen.getByRole('button', { name: '开始压缩' }).click()
  const smaller = await fileSavedBy(screen.getByRole('button', { name: '导出 MP3' }))
  expect([smaller.name, smaller.size < birds.size]).toEqual(['鸟-压缩.mp3', true])
})

test('what both sides share and what differs are saved apart; one side alone is refused', async () => {
  const screen = await renderTool('vocal-separator')
  chooseFiles(soundFile('live.WAV', [0.5, 0.1]))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await screen.getByRole('button', { name: '生成中央声道与伴奏声道' }).click()
  for (const [title, part, level] of [
    ['中央声道（近似人声）', 'center', 0.3],
    ['左右差分（近似伴奏）', 'side', 0.2],
  ] as const) {
    const button = screen.getByRole('button', { name: `导出${title}` })
    const saved = await soundSavedBy(button, `live-${part}.wav`, 16_000)
    expect(saved.getChannelData(0)[100]).toBeCloseTo(level, 3)
  }
  chooseFiles(soundFile('mono.wav', [0.5]))
  await screen.getByRole('button', { name: '更换音频' }).click()
  await screen.getByRole('button', { name: '生成中央声道与伴奏声道' }).click()
  await expect.element(screen.getByText('中央声道消除只支持双声道 WAV')).toBeVisible()
})
