import { afterEach, expect, test, vi } from 'vitest'
import { keepScreenAwake } from './screen_awake'

afterEach(() => vi.restoreAllMocks())

test('the screen stays awake until it is let go, also after the page was hidden', async () => {
  const release = vi.fn(async () => {})
  const request = vi.spyOn(navigator.wakeLock, 'request').mockResolvedValue({ release } as never)
  const letGo = keepScreenAwake()
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => request).toHaveBeenCalledTimes(2)
  letGo()
  await expect.poll(() => release).toHaveBeenCalled()
  document.dispatchEvent(new Event('visibilitychange'))
  expect(request).toHaveBeenCalledTimes(2)

  release.mockClear()
  keepScreenAwake()()
  await expect.poll(() => release).toHaveBeenCalled()
})
