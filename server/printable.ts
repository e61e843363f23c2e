/** Without the signs that command the terminal: what users write may hold some. */
export function printable(text: string): string {
  return text.replace(/[^\P{C}\n]/gu, '')
}
