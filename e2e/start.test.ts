import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the served app opens, also at the plain address of a tool', async () => {
  const page = await openApp('/')
  await page.getByText('工具库').first().waitFor()
  expect(await page.evaluate(() => crossOriginIsolated)).toBe(true)

  await page.goto('/tool/text-deduplicate')
  await page.getByRole('button', { name: '按行去重' }).waitFor()
  expect(new URL(page.url()).hash).toBe('#/tool/text-deduplicate')
})

test('the first page is drawn though neither the store nor the network answers', async () => {
  const page = await openApp('about:blank')
  await page.route('**/api/**', () => {})
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => new EventTarget() as IDBOpenDBRequest
  })
  await page.goto('/')
  await page.getByText('最近上新').waitFor()
})
