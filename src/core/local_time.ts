/** ISO 8601 in the device's own time, without an offset: the form in which stored records keep their times. */
export function localTimeText(time: Date): string {
  return new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, -1)
}

export function parseLocalTime(text: string): Date | undefined {
  const time = new Date(text)
  return Number.isNaN(time.getTime()) ? undefined : time
}
