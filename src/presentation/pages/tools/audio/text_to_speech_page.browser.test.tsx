import { afterEach, expect, test, vi } from 'vitest'
import { fillPorts } from '@/core/ports'
import * as ResultFileExporter from '@/platform/files/result_file_exporter'
import { renderTool } from '@/presentation/testing/render_tool'

vi.mock('@/platform/files/result_file_exporter', { spy: true })
afterEach(() => vi.restoreAllMocks())

/** A device with one Chinese and one English voice; `answer` is what its speech service does with a sentence. */
function withVoices(answer: (utterance: SpeechSynthesisUtterance) => void) {
  const voice = (name: string, lang: string, isDefault: boolean) =>
    ({ voiceURI: name, name, lang, default: isDefault, localService: true }) as SpeechSynthesisVoice
  vi.spyOn(speechSynthesis, 'getVoices').mockReturnValue([voice('Anna', 'en-US', true), voice('小雨', 'ZH_CN', false)])
  vi.stubGlobal(
    'SpeechSynthesisUtterance',
    class {
      constructor(readonly text: string) {}
    },
  )
  const cancel = vi.spyOn(speechSynthesis, 'cancel').mockReturnValue()
  const speak = vi.spyOn(speechSynthesis, 'speak').mockImplementation(answer)
  return { speak, cancel }
}

const event = {} as SpeechSynthesisErrorEvent

test('a Chinese voice speaks sentence by sentence', async () => {
  const { speak } = withVoices((utterance) => setTimeout(() => utterance.onend?.(event)))
  const screen = await renderTool('text-to-speech')
  await expect.element(screen.getByText('ZH-CN · 小雨')).toBeVisible()
  await screen.getByRole('textbox', { name: '朗读内容' }).fill('你好。再见！')
  await expect.element(screen.getByText('6/5000')).toBeVisible()
  await screen.getByRole('button', { name: '开始播放' }).click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  expect(speak.mock.calls.map(([{ text, voice }]) => [text, voice?.name])).toEqual([
    ['你好。', '小雨'],
    ['再见！', '小雨'],
  ])
})

test('a failure ends the playing, and a stopped speech says nothing more', async () => {
  let sounding: SpeechSynthesisUtterance | undefined
  const { speak, cancel } = withVoices((utterance) => setTimeout(() => utterance.onerror?.(event)))
  const screen = await renderTool('text-to-speech')
  const play = screen.getByRole('button', { name: '开始播放' })
  await play.click()
  await expect.element(screen.getByText('系统语音播放失败')).toBeVisible()

  speak.mockImplementation((utterance) => {
    sounding = utterance
  })
  await play.click()
  await expect.element(play).toBeDisabled()
  await screen.getByRole('button', { name: '停止' }).click()
  await expect.element(play).toBeEnabled()
  expect(cancel).toHaveBeenCalled()
  sounding?.onend?.(event)
  await expect.element(screen.getByText('已停止')).toBeVisible()
})

test('without voices the own one is heard, and saved as a WAV file', async () => {
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start')
  const save = vi.spyOn(ResultFileExporter, 'saveBytes').mockResolvedValue({
    fileName: 'text-to-speech.wav',
    location: '下载',
    mimeType: 'audio/wav',
    file: new File([], ''),
  })
  const screen = await renderTool('text-to-speech')
  await screen.getByRole('textbox', { name: '朗读内容' }).fill('你好。')
  await screen.getByRole('button', { name: '开始播放' }).click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  expect(start).toHaveBeenCalledOnce()

  await screen.getByRole('button', { name: '生成并导出 WAV' }).click()
  await expect.poll(() => save).toHaveBeenCalledOnce()
  const bytes = save.mock.calls[0]?.[0] as Uint8Array<ArrayBuffer>
  const speech = await new OfflineAudioContext(1, 1, 22_050).decodeAudioData(bytes.slice().buffer)
  expect(speech.duration).toBeGreaterThan(0.5)
  expect(Math.max(...speech.getChannelData(0).subarray(0, 20_000))).toBeGreaterThan(0.1)
})

test('a browser that waits for another tap before it sounds gets one', async () => {
  const askForTap = vi.fn(async () => true)
  fillPorts({ openRoute: async () => undefined, showNotice: () => {}, askForTap })
  vi.spyOn(AudioContext.prototype, 'resume').mockReturnValueOnce(new Promise(() => {}))
  const screen = await renderTool('text-to-speech')
  await screen.getByRole('textbox', { name: '朗读内容' }).fill('你好。')
  await screen.getByRole('button', { name: '开始播放' }).click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  expect(askForTap).toHaveBeenCalledOnce()
})
