import { expect, test } from 'vitest'
import { openApp } from './phone'

test('the served app opens, also at the plain address of a tool, which follows the first tap', async () => {
  const page = await openApp('/')
  await page.getByText('工具库').first().waitFor()

  await page.goto('/tool/text-deduplicate')
  await page.getByRole('button', { name: '按行去重' }).waitFor()
  expect(new URL(page.url()).hash).toBe('#/tool/text-deduplicate')
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('最近上新').waitFor()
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

test('the home page is there before its scripts, for new and known users: nothing moves, and an early tap counts', async () => {
  const page = await openApp('about:blank')
  let held = Promise.resolve()
  const holdScripts = () => {
    let release = () => {}
    held = new Promise((done) => {
      release = done
    })
    return release
  }
  await page.route('**/built/index-*.js', (route) => held.then(() => route.continue()))
  await page.addInitScript(() => {
    new PerformanceObserver(() => {
      document.documentElement.dataset.moved = 'yes'
    }).observe({ type: 'layout-shift', buffered: true })
  })
  let bringScripts = holdScripts()
  await page.goto('/', { waitUntil: 'commit' })
  await page.getByText('最近上新').waitFor()
  bringScripts()
  await page.getByRole('button', { name: '查看公告' }).waitFor()
  expect(await page.evaluate(() => document.documentElement.dataset.moved)).toBeUndefined()

  bringScripts = holdScripts()
  await page.reload({ waitUntil: 'commit' })
  await page.getByText('今天想解决什么？').click()
  bringScripts()
  await page.getByRole('searchbox').waitFor()
})

test('a script that fails to load is asked for again; when it stays away, the page says so and tries anew', async () => {
  const page = await openApp('about:blank')
  await page.route('**/built/tool_families-*.js', (route) => route.abort(), { times: 1 })
  await page.goto('/#/tool/text-deduplicate')
  await page.getByRole('button', { name: '按行去重' }).waitFor()

  await page.goto('about:blank')
  const app = '**/built/index-*.js'
  await page.route(app, (route) => route.abort())
  await page.goto('/')
  await page.getByText('Tessel 没有加载完整，请检查网络后重试').waitFor()
  await page.unroute(app)
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByRole('button', { name: '查看公告' }).waitFor()
})
