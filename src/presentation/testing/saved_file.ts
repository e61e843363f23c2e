import { expect, vi } from 'vitest'
import type { Locator } from 'vitest/browser'

/** The file that a tap on a button saves, kept from the browser's downloads. */
export async function fileSavedBy(button: Locator): Promise<File> {
  const download = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  await button.click()
  await expect.poll(() => download).toHaveBeenCalled()
  const link = download.mock.contexts[0] as HTMLAnchorElement
  download.mockRestore()
  const content = await (await fetch(link.href)).blob()
  return new File([content], link.download, { type: content.type })
}
