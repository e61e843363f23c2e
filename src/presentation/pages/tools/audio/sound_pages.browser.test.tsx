import { afterEach, expect, test, vi } from 'vitest'
import { renderTool } from '@/presentation/testing/render_tool'
import { noises } from './noises'

afterEach(() => vi.restoreAllMocks())

test.each(noises)('the loop of $title goes on where it ended', async ({ url }) => {
  const rate = 44_100
  const context = new OfflineAudioContext(1, 1, rate)
  const buffer = await context.decodeAudioData(await (await fetch(url)).arrayBuffer())
  const samples = buffer.getChannelData(0)
  const from = rate / 10
  const [beginning, end] = [from, from + 20 * rate].map((at) => samples.subarray(at, at + rate / 20))
  const power = (of: Float32Array) => of.reduce((sum, sample) => sum + sample ** 2, 0)
  const difference = beginning?.map((sample, at) => sample - (end?.[at] ?? 0))
  expect(end).toHaveLength(rate / 20)
  expect(power(difference ?? new Float32Array())).toBeLessThan(power(beginning ?? new Float32Array()) / 4)
})

test('three sounds play at once, each as loud as it was set', async () => {
  const screen = await renderTool('white-noise')
  const button = (name: string) => screen.getByRole('button', { name })
  for (const sound of ['雨声', '海浪', '溪流']) await button(`播放${sound}`).click()
  await button('播放鸟鸣').click()
  await expect.element(screen.getByText('最多同时播放 3 个白噪音')).toBeVisible()
  await screen.getByRole('slider', { name: '海浪音量' }).fill('0.2')
  await expect.element(screen.getByText('雨声 60% 海浪 20% 溪流 60%')).toBeVisible()

  await button('停止海浪').click()
  await button('播放鸟鸣').click()
  await expect.element(button('停止鸟鸣')).toBeVisible()
  await button('停止全部').click()
  await button('播放海浪').click()
  await expect.element(screen.getByText('海浪 20%')).toBeVisible()
})

test('a sound that does not load leaves its place to others', async () => {
  const screen = await renderTool('white-noise')
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  await screen.getByRole('button', { name: '播放雨声' }).click()
  await expect.element(screen.getByText('播放失败：声音没有加载，请检查网络后重试')).toBeVisible()
  await expect.element(screen.getByText('选择一种环境音开始播放')).toBeVisible()
})

test('the button on the lock screen silences everything', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  const screen = await renderTool('white-noise')
  await screen.getByRole('button', { name: '播放雨声' }).click()
  await expect.element(screen.getByText('正在播放雨声')).toBeVisible()
  const [file] = play.mock.contexts as HTMLMediaElement[]
  await expect.poll(() => file?.paused).toBe(false)
  file?.pause()
  await expect.element(screen.getByText('已停止全部声音')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '播放雨声' })).toBeVisible()
})

test('the sleep timer stops what plays then', async () => {
  const screen = await renderTool('white-noise')
  await screen.getByRole('button', { name: '播放时钟' }).click()
  const wait = vi.spyOn(window, 'setTimeout')
  await screen.getByRole('button', { name: '睡眠定时' }).click()
  await screen.getByRole('menuitem', { name: '15 分钟' }).click()
  await expect.element(screen.getByText('15 分钟后自动停止').first()).toBeVisible()
  const ring = wait.mock.calls.find(([, milliseconds]) => milliseconds === 15 * 60_000)?.[0]
  if (typeof ring === 'function') ring()
  await expect.element(screen.getByText('已停止全部声音')).toBeVisible()
  await expect.element(screen.getByText('最多同时播放三种声音')).toBeVisible()
})

test('each knock counts, also without sound, and the total stays', async () => {
  vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  vi.spyOn(navigator, 'vibrate').mockReturnValue(false)
  const screen = await renderTool('wooden-fish')
  const fish = screen.getByRole('button', { name: '木鱼', exact: true })
  await fish.click()
  await fish.click()
  await expect.element(screen.getByText('累计功德：2')).toBeVisible()
  await screen.unmount()
  const again = await renderTool('wooden-fish')
  await expect.element(again.getByText('累计功德：2')).toBeVisible()
  await again.getByRole('button', { name: '重置功德' }).click()
  await again.getByRole('button', { name: '重置', exact: true }).click()
  await expect.element(again.getByText('静待善念')).toBeVisible()
})
