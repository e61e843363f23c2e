import { vi } from 'vitest'

/** Answers the next file chooser; without files the user cancels. */
export function chooseFiles(...files: File[]): void {
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(function (this: HTMLInputElement) {
    const chosen = new DataTransfer()
    for (const file of files) chosen.items.add(file)
    this.files = chosen.files
    this.dispatchEvent(new Event(files.length > 0 ? 'change' : 'cancel'))
  })
}
