import type { Browser } from 'playwright'
import { SlowPhone } from './slow_phone'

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

/** A phone that has been in use: the service worker keeps the app. */
export async function usedPhone(browser: Browser, address: string): Promise<SlowPhone> {
  const phone = await SlowPhone.make(browser)
  const page = await phone.open(address, 'full')
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready
    for (let before = -1, kept = 0; kept !== before; ) {
      await new Promise((next) => setTimeout(next, 2000))
      before = kept
      kept = (await (await caches.open('files')).keys()).length
    }
  })
  await page.close()
  return phone
}

/** Opens an address and looks at the page until it is quiet. */
export async function measureStart(phone: SlowPhone, address: string): Promise<Start> {
  const page = await phone.open(address)
  // Functions with a name would ask the page for a helper of the compiler.
  const start = await page.evaluate(async (pause) => {
    const start = { content: 0, quiet: 0, kilobytes: 0, scriptKilobytes: 0 }
    for (const type of ['longtask', 'navigation', 'resource', 'paint']) {
      new PerformanceObserver((list) => {
        for (const entry of list.getEntries()) {
          if (entry.name === 'first-contentful-paint') start.content = entry.startTime
          // The navigation lasts until the page has loaded all that it names.
          start.quiet = Math.max(start.quiet, entry.startTime + entry.duration)
          // The page itself is told of twice: when it has come and when it has loaded.
          if (!(entry instanceof PerformanceResourceTiming) || entry.duration === 0) continue
          start.kilobytes += entry.transferSize / 1024
          if (/\.js$/.test(entry.name)) start.scriptKilobytes += entry.transferSize / 1024
        }
      }).observe({ type, buffered: true })
    }
    while (start.content === 0 || performance.now() - start.quiet < pause) {
      await new Promise((next) => setTimeout(next, 50))
    }
    return start
  }, pause)
  await page.close()
  return start
}

/** So long the search waits for more keys. */
const restOfKeys = 180

/** Milliseconds from the end of that wait after each key to the frame that shows other results. */
export async function measureSearch(phone: SlowPhone, address: string): Promise<number[]> {
  const page = await phone.open(`${address}/#/search`)
  await new Promise((rested) => setTimeout(rested, 4000))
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
    document.querySelector<HTMLInputElement>('input[type=search]')?.focus()
    await new Promise((done) => setTimeout(done, 5000))
    return times
  }, restOfKeys)
  for (const key of ['j', 's', 'o', 'n', 'Backspace', 'Backspace', 'Backspace', 'Backspace']) {
    await page.press(key)
    await new Promise((rested) => setTimeout(rested, 400))
  }
  const all = await times
  await page.close()
  return all
}

/** Milliseconds from the choice of a tool on the home page until one sees its field. */
export async function measureFirstTool(phone: SlowPhone, address: string): Promise<number> {
  const page = await phone.open(address)
  await new Promise((rested) => setTimeout(rested, 4000))
  const time = await page.evaluate(async () => {
    const start = performance.now()
    location.hash = '/tool/text-deduplicate'
    while (!document.body.textContent.includes('待去重文本')) await new Promise(requestAnimationFrame)
    return performance.now() - start
  })
  await page.close()
  return time
}
