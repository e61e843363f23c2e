import { type Browser, type BrowserContext, chromium, type Page } from 'playwright'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import { findChromium } from '../scripts/find_chromium.js'

export { signIn } from './sign_in'

/** Text reaches editors in another way on Android. */
const userAgent =
  'Mozilla/5.0 (Linux; Android 14; Phone) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0 Mobile Safari/537.36'

let browser: Browser
let context: BrowserContext | undefined

beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findChromium() })
})
afterEach(() => context?.close())
afterAll(() => browser.close())

/** Opens the app at an address such as "/#/search" on a phone that has never seen it. */
export async function openApp(path = '/'): Promise<Page> {
  context = await browser.newContext({
    baseURL: inject('address'),
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    userAgent,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  })
  const page = await context.newPage()
  await page.goto(path)
  return page
}
