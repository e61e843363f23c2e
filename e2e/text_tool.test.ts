import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

test('a tool is found in its centre and works on a large text in a worker', async () => {
  const page = await openApp('/#/tool/text-line-center')
  await page.getByText('文本去重').click()
  const lines = Array.from({ length: 30_000 }, (_, line) => `第 ${line % 20_000} 行`)
  await page.getByLabel('待去重文本').evaluate((field, text) => {
    const clipboardData = new DataTransfer()
    clipboardData.setData('text/plain', text)
    field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  }, lines.join('\n'))
  const worker = page.waitForEvent('worker')
  await page.getByRole('button', { name: '按行去重' }).click()
  await signIn(page, 'laowang')
  await worker
  await page.getByText('已移除 10000 行').waitFor()
  await page.getByLabel('去重结果').getByText('第 0 行').waitFor()
  // It waits a few seconds for the next run.
  await expect.poll(() => page.workers()).toEqual([])
})
