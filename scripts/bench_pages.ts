import type { BrowserContext, Locator, Page } from 'playwright'

/** Measures on a fresh page of a tool. */
export async function onToolPage(
  context: BrowserContext,
  tool: string,
  measure: (page: Page) => Promise<number>,
): Promise<number> {
  const page = await context.newPage()
  await page.goto(`/#/tool/${tool}`)
  // The app fetches the rest of its code first.
  await page.waitForTimeout(2000)
  const measured = await measure(page)
  await page.close()
  return measured
}

/** What has just changed under a finger takes no tap: it could be the second half of a double one. */
export function fingerRests(page: Page): Promise<void> {
  return page.waitForTimeout(500)
}

/** Answers the file chooser that a button opens. */
export async function choose(page: Page, button: string, files: string | readonly string[]): Promise<void> {
  await fingerRests(page)
  const opened = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: button, exact: true }).first().tap()
  await (await opened).setFiles(files)
}

/** Waits until something is seen. The driver's own waiting soon looks only every half second. */
export async function seen(what: Locator): Promise<void> {
  const end = performance.now() + 120_000
  while (!(await what.isVisible())) {
    if (performance.now() > end) throw new Error(`${what} never appeared`)
    await new Promise((next) => setTimeout(next, 5))
  }
}

/**
 * Milliseconds from the last tap or choice until something is there. What the driver does before the page gets the tap is
 * no time that a user waits.
 */
export async function timeUntil(
  page: Page,
  act: () => Promise<unknown>,
  isThere: () => Promise<unknown>,
): Promise<number> {
  await fingerRests(page)
  const last = await page.evaluateHandle(() => {
    const last = { time: 0 }
    for (const kind of ['click', 'change']) {
      addEventListener(kind, ({ isTrusted, timeStamp }) => isTrusted && Object.assign(last, { time: timeStamp }), true)
    }
    return last
  })
  await act()
  await isThere()
  return last.evaluate(({ time }) => performance.now() - time)
}
