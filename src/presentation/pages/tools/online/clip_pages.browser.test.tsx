import { afterEach, expect, test, vi } from 'vitest'
import { doubleTap } from '@/presentation/testing/double_tap'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.unstubAllGlobals())

/** A sound that can really be heard, and is over soon. Each number gives another one. */
function clip(number: number, seconds = 0.3): Blob {
  const samples = new Uint8Array(8000 * seconds).fill(128 + number)
  const head = new DataView(new ArrayBuffer(44))
  const write = (at: number, text: string) =>
    [...text].forEach((sign, i) => void head.setUint8(at + i, sign.charCodeAt(0)))
  write(0, 'RIFF')
  head.setUint32(4, 36 + samples.length, true)
  write(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, 8000, true)
  head.setUint32(28, 8000, true)
  head.setUint16(32, 1, true)
  head.setUint16(34, 8, true)
  write(36, 'data')
  head.setUint32(40, samples.length, true)
  return new Blob([head, samples])
}

const bytesOf = async (file: Blob) => new Uint8Array(await file.arrayBuffer())

test('what is heard is what is saved, from a service that sends another song each time', async () => {
  let sent = 0
  const asked = playOnlineService({ '/api/v1/vantor/quillo-song': () => ({ body: clip(++sent) }) })
  const heard = vi.spyOn(URL, 'createObjectURL')
  const screen = await renderTool('quillo-song')
  const save = screen.getByRole('button', { name: '下载当前歌曲' })

  for (const [number, button] of ['播放', '播放', '下一首'].entries()) {
    await screen.getByRole('button', { name: button, exact: true }).click()
    await expect.element(screen.getByText('播放完成')).toBeVisible()
    const played = await bytesOf(heard.mock.lastCall?.[0] as Blob)
    expect(played).toEqual(await bytesOf(clip(number + 1)))
    const file = await fileSavedBy(save)
    expect(file.name).toMatch(/^quillo-\d{13}\.wav$/)
    expect(await bytesOf(file)).toEqual(played)
  }
  expect(asked).toHaveLength(3)
})

test('the next song takes the place of one that is still on its way, however late that comes', async () => {
  const answers: ((answer: { body: unknown }) => void)[] = []
  playOnlineService({ '/api/v1/vantor/quillo-song': () => new Promise((answer) => void answers.push(answer)) })
  const screen = await renderTool('quillo-song')
  await screen.getByRole('button', { name: '播放' }).click()
  await screen.getByRole('button', { name: '下一首' }).click()
  await expect.poll(() => answers.length).toBe(2)
  answers[1]?.({ body: clip(2) })
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  answers[0]?.({ body: clip(1) })
  const file = await fileSavedBy(screen.getByRole('button', { name: '下载当前歌曲' }))
  expect(await bytesOf(file)).toEqual(await bytesOf(clip(2)))
})

test('a double tap saves one file', async () => {
  playOnlineService({ '/api/v1/vantor/quillo-song': () => ({ body: clip(1) }) })
  const screen = await renderTool('quillo-song')
  await screen.getByRole('button', { name: '播放' }).click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  const download = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await doubleTap(screen.getByRole('button', { name: '下载当前歌曲' }))
  await expect.element(screen.getByText(/^已导出到/)).toBeVisible()
  expect(download).toHaveBeenCalledOnce()
  download.mockRestore()
})

test('a song saved before it is heard is the next to be played', async () => {
  const asked = playOnlineService({ '/api/v1/vantor/quillo-song': () => ({ body: clip(1) }) })
  const screen = await renderTool('quillo-song')
  await fileSavedBy(screen.getByRole('button', { name: '下载当前歌曲' }))
  await screen.getByRole('button', { name: '播放' }).click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  expect(asked).toHaveLength(1)
})

test('a random song is paused and goes on, keeps playing when the next one fails, and falls silent with its page', async () => {
  const record = (sound: string) => ({ data: { nickname: 'A/B:C', lyrics: '啦', audiosrc: sound } })
  const answers: Record<string, () => { body: unknown }> = {
    '/api/v1/vantor/random-song': () => ({ body: record('https://songs.test/1') }),
    '/api/v1/vantor/random-song-media': () => ({ body: clip(1, 30) }),
  }
  const asked = playOnlineService(answers)
  const players = vi.spyOn(HTMLMediaElement.prototype, 'play')
  const screen = await renderTool('random-song')
  const next = screen.getByRole('button', { name: '换一首' })
  await next.click()
  await screen.getByRole('button', { name: '播放' }).click()
  await expect.element(screen.getByText('正在播放')).toBeVisible()
  await screen.getByRole('button', { name: '暂停' }).click()
  await expect.element(screen.getByText('已暂停')).toBeVisible()
  await screen.getByRole('button', { name: '播放' }).click()
  await expect.element(screen.getByText('正在播放')).toBeVisible()
  expect((await fileSavedBy(screen.getByRole('button', { name: '下载歌曲' }))).name).toMatch(/^song-ABC-\d{13}\.wav$/)
  expect(asked.filter((address) => address.includes('media'))).toEqual([
    '/api/v1/vantor/random-song-media?url=https%3A%2F%2Fsongs.test%2F1',
  ])

  answers['/api/v1/vantor/random-song'] = () => ({ body: { data: [] } })
  await next.click()
  await expect.element(screen.getByText('加载失败：歌曲响应格式异常')).toBeVisible()
  const player = players.mock.contexts[0] as HTMLAudioElement
  expect(player.paused).toBe(false)
  await screen.unmount()
  expect([player.paused, player.hasAttribute('src')]).toEqual([true, false])
})

test('a clip that does not come says why, and the last one can still be saved', async () => {
  const answers: Record<string, () => { body: unknown }> = {}
  playOnlineService(answers)
  const screen = await renderTool('random-sassy-voice')
  const play = screen.getByRole('button', { name: '播放' })
  const save = screen.getByRole('button', { name: '下载语音' })
  await play.click()
  await expect.element(screen.getByText('播放失败：暂时连不上来源，请稍后重试')).toBeVisible()
  await expect.element(save).toBeDisabled()

  answers['/ext/free/api/yujie/'] = () => ({ body: clip(7) })
  await screen.getByRole('button', { name: '御姐撒娇' }).click()
  await play.click()
  await expect.element(screen.getByText('播放完成')).toBeVisible()
  delete answers['/ext/free/api/yujie/']
  await screen.getByRole('button', { name: '下一首' }).click()
  await expect.element(screen.getByText(/^播放失败：/)).toBeVisible()
  const file = await fileSavedBy(save)
  expect(file.name).toMatch(/^voice-御姐撒娇-\d{13}\.wav$/)
  expect(await bytesOf(file)).toEqual(await bytesOf(clip(7)))
  await screen.getByRole('button', { name: '绿茶语音' }).click()
  await expect.element(save).toBeDisabled()
})

test('a failed download says so', async () => {
  playOnlineService({})
  const screen = await renderTool('quillo-song')
  await screen.getByRole('button', { name: '下载当前歌曲' }).click()
  await expect.element(screen.getByText('下载失败：暂时连不上来源，请稍后重试')).toBeVisible()
})

test('funny news come one by one, and stay when the next fails', async () => {
  const answers = { '/api/v1/vantor/shadiao-news': () => ({ body: { title: 7, content: '正文' } as unknown }) }
  playOnlineService(answers)
  const screen = await renderTool('shadiao-news')
  await expect.element(screen.getByRole('heading', { name: '7' })).toBeVisible()
  expect(document.body.textContent).not.toContain('视频链接')
  answers['/api/v1/vantor/shadiao-news'] = () => ({ body: [] })
  await screen.getByRole('button', { name: '换一条' }).click()
  await expect.element(screen.getByText('加载失败：新闻响应格式异常')).toBeVisible()
  await expect.element(screen.getByText('正文')).toBeVisible()
})
