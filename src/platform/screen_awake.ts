/**
 * Keeps the screen on until the returned function is called. Browsers let go when the page is hidden: whoever comes back
 * to it has it again. Where a browser can't do it or won't, as with an empty battery, the screen sleeps as ever.
 */
export function keepScreenAwake(): () => void {
  let ended = false
  let lock: WakeLockSentinel | undefined

  const hold = async () => {
    if (document.hidden) return
    lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
    if (ended) await lock?.release()
  }
  hold()
  document.addEventListener('visibilitychange', hold)

  return () => {
    ended = true
    document.removeEventListener('visibilitychange', hold)
    lock?.release()
  }
}
