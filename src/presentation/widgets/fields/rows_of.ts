/** How many lines high a field stands where the browser doesn't size it by its text itself, as on iPhones. */
export function rowsOf(text: string, least: number, most: number): number {
  return Math.min(most, Math.max(least, text.split('\n', most).length))
}
