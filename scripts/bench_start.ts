import type { Browser, BrowserContext, Page } from 'playwright'

/** How much slower than this machine the measured phone is. */
const slowdown = 4
/** A page is quiet when for so many milliseconds it neither worked nor loaded anything. */
const pause = 500

export interface Start {
  /** Milliseconds until the first text or picture. */
  readonly content: number
  /** Milliseconds until the page was quiet. */
  readonly quiet: number
  readonly kilobytes: number
  readonly scriptKilobytes: number
}

/** A phone that has nothing of the app. */
export function newPhone(browser: Browser): Promise<BrowserContext> {
  return browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true })
}

/** One that has been in use: the service worker keeps the app. */
export async function usedPhone(browser: Browser, address: string): Promise<BrowserContext> {
  const context = await newPhone(browser)
  const page = await context.newPage()
  await page.goto(address)
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready
    for (let before = -1, kept = 0; kept !== before; ) {
      await new Promise((next) => setTimeout(next, 2000))
      before = kept
      kept = (await (await caches.open('files')).keys()).length
    }
  })
  await page.close({ runBeforeUnload: true })
  return context
}

export async function openSlowly(context: BrowserContext, address: string): Promise<Page> {
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await page.goto(address, { waitUntil: 'commit' })
  return page
}

/** Opens an address and looks at the page until it is quiet. */
export async function measureStart(context: BrowserContext, address: string): Promise<Start> {
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  const received = { all: 0, scripts: 0 }
  const scripts = new Set<string>()
  await session.send('Network.enable')
  session.on('Network.responseReceived', ({ requestId, type }) => type === 'Script' && scripts.add(requestId))
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    received.all += encodedDataLength
    if (scripts.has(requestId)) received.scripts += encodedDataLength
  })
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  // The browser is busy with its own window at first.
  await page.waitForTimeout(1000)
  await page.goto(address, { waitUntil: 'commit' })
  // Functions with a name would ask the page for a helper of the compiler.
  const times = await page.evaluate(async (pause) => {
    const times = { content: 0, quiet: 0 }
    for (const type of ['longtask', 'resource', 'paint']) {
      new PerformanceObserver((list) => {
        for (const { name, startTime, duration } of list.getEntries()) {
          if (name === 'first-contentful-paint') times.content = startTime
          times.quiet = Math.max(times.quiet, startTime + duration)
        }
      }).observe({ type, buffered: true })
    }
    while (times.content === 0 || performance.now() - times.quiet < pause) {
      await new Promise((next) => setTimeout(next, 50))
    }
    return times
  }, pause)
  await page.close({ runBeforeUnload: true })
  return { ...times, kilobytes: received.all / 1024, scriptKilobytes: received.scripts / 1024 }
}

/** So long the search waits for more keys. */
const restOfKeys = 180

/** Milliseconds from the end of that wait after each key to the frame that shows other results. */
export async function measureSearch(context: BrowserContext, address: string): Promise<number[]> {
  const page = await openSlowly(context, `${address}/#/search`)
  const field = page.getByRole('searchbox')
  await field.click()
  await page.waitForTimeout(1500)
  const times = page.evaluate(async (rest) => {
    const times: number[] = []
    let pressed = 0
    addEventListener('keydown', (event) => {
      pressed = event.timeStamp
    })
    new MutationObserver(() => {
      // The field itself changes at once.
      if (pressed === 0 || performance.now() < pressed + rest) return
      const due = pressed + rest
      pressed = 0
      requestAnimationFrame(() => times.push(performance.now() - due))
    }).observe(document.body, { childList: true, characterData: true, subtree: true })
    await new Promise((done) => setTimeout(done, 5000))
    return times
  }, restOfKeys)
  for (const key of ['j', 's', 'o', 'n', 'Backspace', 'Backspace', 'Backspace', 'Backspace']) {
    await field.press(key, { delay: 30 })
    await page.waitForTimeout(350)
  }
  const all = await times
  await page.close()
  return all
}
