import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, signIn } from './phone'

/** What the page says within a second to a script that is put into it. */
const runInPage = (page: Page, html: string) =>
  page.evaluate((html) => {
    const heard = new Promise((resolve) => addEventListener('message', ({ data }) => resolve(data), { once: true }))
    document.body.append(document.createRange().createContextualFragment(html))
    return Promise.race([heard, new Promise((resolve) => setTimeout(resolve, 1000, 'refused'))])
  }, html)

test('the app runs its own scripts and no others', async () => {
  const page = await openApp('about:blank')
  const refused: string[] = []
  page.on('console', (message) => message.type() === 'error' && refused.push(message.text()))
  await page.addInitScript(() => localStorage.setItem('theme_settings_v1', '{"themeMode":"dark"}'))
  await page.goto('/')
  // The second time the server answers that nothing has changed.
  await page.reload()
  await page.getByText('最近上新').waitFor()
  expect(await page.evaluate(() => document.documentElement.style.background)).toContain('#171412')
  expect(refused).toEqual([])
  expect(await runInPage(page, '<script>postMessage("ran")</script>')).toBe('refused')
  expect(await runInPage(page, '<img src="data:," onerror="postMessage(\'ran\')">')).toBe('refused')
})

test('SCSS is converted though no text may become code', async () => {
  const page = await openApp('/#/tool/scss-to-css')
  await page.getByRole('button', { name: '转换为 CSS' }).click()
  await signIn(page, 'xiaocheng')
  await page.getByText('已生成 3 条 CSS 规则').waitFor()
})

test('a previewed document runs any script, offline too, and reaches nothing of the app', async () => {
  const page = await openApp('/')
  await page.getByText('最近上新').waitFor()
  const preview = () =>
    page.evaluate(() => {
      const frame = Object.assign(document.createElement('iframe'), { src: '/preview.html' })
      frame.sandbox.add('allow-scripts')
      const script = "try { localStorage; parent.postMessage('seen', '*') } catch { parent.postMessage('alone', '*') }"
      const fill = () => frame.contentWindow?.postMessage(`<img src="data:," onerror="${script}">`, '*')
      frame.addEventListener('load', fill, { once: true })
      document.body.append(frame)
      return new Promise((resolve) => addEventListener('message', ({ data }) => resolve(data), { once: true }))
    })
  expect(await preview()).toBe('alone')
  await page.context().setOffline(true)
  expect(await preview()).toBe('alone')
})

test('other sites don’t learn whose page shows their pictures', async () => {
  const page = await openApp('/')
  const asked = page.waitForRequest('https://pictures.example/a.png')
  await page.route('https://pictures.example/**', (route) => route.abort())
  await page.evaluate(() => {
    new Image().src = 'https://pictures.example/a.png'
  })
  expect(await (await asked).allHeaders()).not.toHaveProperty('referer')
})
