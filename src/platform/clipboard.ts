import { ports } from '@/core/ports'

/** Puts a text on the clipboard. False when the browser wanted a fresh tap and the user turned away. */
export async function writeClipboard(text: string): Promise<boolean> {
  if (await write(text)) return true
  if (navigator.userActivation?.isActive === false) {
    if (!(await ports.askForTap())) return false
    if (await write(text)) return true
  }
  throw new Error('浏览器不允许写入剪贴板，请长按文字手动复制')
}

/** The text on the clipboard. Browsers ask the user first, and some never allow it. */
export async function readClipboard(): Promise<string> {
  try {
    return await navigator.clipboard.readText()
  } catch {
    throw new Error('浏览器不允许读取剪贴板，请长按输入框粘贴')
  }
}

async function write(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyByCommand(text)
  }
}

/** The older way, which also works without https. It copies only when something is selected. */
function copyByCommand(text: string): boolean {
  const focused = document.activeElement
  const field = document.createElement('textarea')
  field.value = '复制'
  field.style.position = 'fixed'
  field.oncopy = (event) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
  }
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true })
  return copied
}
