import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright'
import { afterEach, expect, test } from 'vitest'
import { root, run } from '../scripts/run.js'
import { serveBuiltApp } from '../scripts/serve_built_app'
import { openApp, signIn } from './phone'

let end = () => {}
afterEach(() => end())

/** Waits until the device has all that comes without being asked for. */
async function isKept(page: Page): Promise<void> {
  const missing = () =>
    page.evaluate(async () => {
      const worker = await (await fetch('/service_worker.js')).text()
      const kept = await Promise.all(['files', 'pictures'].map(async (name) => (await caches.open(name)).keys()))
      return (worker.match(/"(first|idle)"/g)?.length ?? 0) - kept.flat().length
    })
  await expect.poll(missing, { timeout: 60_000 }).toBeLessThan(0)
}

test('the app goes on without a network and sends changes later; a new version comes at the next start', {
  timeout: 300_000,
}, async () => {
  const folder = mkdtempSync(join(root, 'node_modules', '.served-'))
  for (const part of ['dist', 'dist-server']) cpSync(join(root, part), join(folder, part), { recursive: true })
  const server = await serveBuiltApp(folder)
  end = () => {
    server.stop()
    rmSync(folder, { recursive: true })
  }
  const page = await openApp(`${server.address}/#/tool/text-deduplicate`)
  await page.getByRole('button', { name: '收藏', exact: true }).click()
  await signIn(page, 'xiaomei')
  await page.getByText('已收藏“文本去重”').waitFor()
  await isKept(page)

  const comeBack = await server.pause()
  await page.context().setOffline(true)
  await page.goto(`${server.address}/tool/text-deduplicate`)
  await page.getByLabel('待去重文本').fill('苹果\n香蕉\n苹果')
  await page.getByRole('button', { name: '按行去重' }).click()
  await page.getByText('移除 1 行').waitFor()
  await page.getByRole('button', { name: '取消收藏', exact: true }).click()
  // Also pictures that were never on the screen.
  expect(await page.evaluate(async () => (await fetch('/assets/illustrations/empty_box.avif')).ok)).toBe(true)

  const next = ['build', '--outDir', join(folder, 'dist'), '--emptyOutDir', '--logLevel', 'error']
  expect(run('vite', next, { NODE_ENV: 'production', VITE_ANNOUNCED_TOOL_COUNT: '999' })).toBe(true)
  await comeBack()
  const sent = page.waitForResponse((answer) => answer.url().endsWith('/sync/favorites') && answer.ok())
  await page.context().setOffline(false)
  expect((await sent).request().postDataJSON().items).toContainEqual({ tool_id: 'text-deduplicate', active: false })

  // The server no longer has this tool's code in the version of the open page.
  await page.evaluate(() => location.assign('#/tool/text-diff'))
  await page.getByRole('button', { name: '逐行对比' }).waitFor()
  await page.goto(server.address)
  await page.getByText('/ 999').waitFor()
})
