import type { BrowserContext, Page } from 'playwright'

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

/** Answers the file chooser that a button opens. */
export async function choose(page: Page, button: string, files: string | readonly string[]): Promise<void> {
  const opened = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: button, exact: true }).first().tap()
  await (await opened).setFiles(files)
}

/** Milliseconds from the beginning of the work until something is there. */
export async function timeUntil(work: () => Promise<unknown>, isThere: () => Promise<unknown>): Promise<number> {
  const start = performance.now()
  await work()
  await isThere()
  return performance.now() - start
}
