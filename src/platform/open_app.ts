/** Opens another app by its own address, such as "weixin://". False when this device doesn't have it. */
export function openApp(address: string): Promise<boolean> {
  return new Promise((answered) => {
    const end = () => {
      clearTimeout(timer)
      document.removeEventListener('visibilitychange', end)
      answered(document.hidden)
    }
    // Browsers don't tell whether an app came, but then they are covered.
    const timer = setTimeout(end, 1500)
    document.addEventListener('visibilitychange', end)
    const link = document.createElement('a')
    link.href = address
    link.click()
  })
}
