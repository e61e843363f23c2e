/*
 * Checks the flower gallery's limit, its order, its handling of repeats and the file it saves. The
 * service echoes whatever address `echo` holds, so each click on the button draws a flower the
 * test has picked. Later steps rely on the full gallery that the loop leaves behind.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

afterEach(() => vi.unstubAllGlobals())

const [draw, relay] = ['/api/v1/tools/random-flower', '/api/v1/tools/random-flower-image']

test('the last ten flowers stay, each once, and are saved as what they are', async () => {
  let echo = 'https://a.test/0.jpg'
  // These bytes carry the WebP signature, RIFF at the start and WEBP from the ninth byte, while
  // the addresses end in .jpg. The saved file must go by the bytes.
  const bytes = new Blob(['RIFF1234WEBP'])
  const answers: Record<string, () => { body: unknown }> = {
    [draw]: () => ({ body: { code: 200, echo } }),
    [relay]: () => ({ body: bytes }),
  }
  const asked = playOnlineService(answers)
  const screen = await renderTool('random-flowers')
  await expect.element(screen.getByText('已获取新的鲜花图片 · 本次会话 1 张')).toBeVisible()
  const next = screen.getByRole('button', { name: '换一张' })
  const shown = () =>
    screen
      .getByText(/^https:/)
      .elements()
      .map(({ textContent }) => textContent)
  for (let flower = 1; flower <= 10; flower++) {
    echo = `https://a.test/${flower}.jpg`
    await next.click()
    // Waiting for the new address at the top keeps `echo` from changing before the current draw is
    // done.
    await expect.poll(() => shown()[0]).toBe(echo)
  }
  // Flowers 0 to 10 make eleven draws, so the oldest, 0.jpg, has dropped out.
  expect(shown()).toHaveLength(10)
  expect(shown()).not.toContain('https://a.test/0.jpg')

  // The site itself is asked when the relay fails.
  delete answers[relay]
  answers['/5.jpg'] = () => ({ body: bytes })
  echo = 'https://a.test/5.jpg'
  await next.click()
  await expect.poll(() => shown()[0]).toBe(echo)
  // 5.jpg was already in the gallery: it moves to the top instead of appearing twice.
  expect(shown()).toHaveLength(10)
  expect(asked.slice(-2)).toEqual([`${relay}?url=https%3A%2F%2Fa.test%2F5.jpg`, '/5.jpg'])

  echo = 'http://a.test/plain.jpg'
  await next.click()
  await expect.element(screen.getByText('加载失败：随机鲜花未返回安全图片地址')).toBeVisible()
  // The refused plain HTTP address costs none of the flowers shown.
  expect(shown()).toHaveLength(10)

  const file = await fileSavedBy(screen.getByRole('button', { name: '下载原图' }).first())
  expect([file.name, file.type, await file.text()]).toEqual([
    expect.stringMatching(/^random-flower-\d{13}\.webp$/),
    'image/webp',
    'RIFF1234WEBP',
  ])
  await expect.element(screen.getByText(/^鲜花图片已导出到 /)).toBeVisible()
})
