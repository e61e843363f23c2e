import { afterEach, expect, test, vi } from 'vitest'
import { encode } from '@/domain/services/audio/wav_codec'
import { chooseFiles } from '@/presentation/testing/choose_files'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.restoreAllMocks())

/** Silent for its first half, then as loud as can be. */
function soundFile(name: string): File {
  const frames = 2 * 8000
  const read = (block: Float64Array, first: number) => {
    for (let i = 0; i < block.length; i++) block[i] = first + i < frames / 2 ? 0 : 1
  }
  return new File([encode({ sampleRate: 8000, channels: 1, frames, read }).bytes], name)
}

test('a sound is described as what it is, whatever its name says', async () => {
  const screen = await renderTool('audio-info')
  chooseFiles(soundFile('声音.mp3'))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText('音频信息读取完成')).toBeVisible()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出报告' }))
  expect(file.name).toBe('声音-info.json')
  expect(JSON.parse(await file.text())).toEqual({
    ...{ fileName: '声音.mp3', format: 'WAV', codec: 'PCM', durationSeconds: 2, sampleRate: 8000, channels: 1 },
    ...{ bitRate: 128_000, bitDepth: 16, byteLength: 32_044 },
  })
})

test('a waveform is saved in the colour chosen after it was drawn', async () => {
  const screen = await renderTool('audio-waveform')
  chooseFiles(soundFile('a.wav'))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText('已生成 900 点波形')).toBeVisible()
  await screen.getByText('橙色').click()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出波形 PNG' }))
  expect(file.name).toBe('a-waveform.png')

  const picture = await createImageBitmap(file)
  const context = new OffscreenCanvas(picture.width, picture.height).getContext('2d')
  context?.drawImage(picture, 0, 0)
  const colorAt = (x: number) => [...(context?.getImageData(x * picture.width, 60, 1, 1).data ?? [])]
  expect(colorAt(0.75)).toEqual([0xff, 0x6b, 0x35, 255])
  expect(colorAt(0.25)).not.toEqual(colorAt(0.75))
})

test('a loudness report stays when the next file is none', async () => {
  const screen = await renderTool('audio-loudness')
  chooseFiles(soundFile('a.wav'))
  await screen.getByRole('button', { name: '选择音频' }).last().click()
  await expect.element(screen.getByText('响度扫描完成')).toBeVisible()
  chooseFiles(new File(['only a text, but one that is long enough for a header'], 'b.wav'))
  await screen.getByRole('button', { name: '更换音频' }).click()
  await expect.element(screen.getByText('无法识别该文件，请选择视频或音频文件')).toBeVisible()
  await expect.element(screen.getByText('-3.0 dBFS')).toBeVisible()
})
