import { onTestFinished } from 'vitest'

/** All that is said from now on in places that read out what is new. A busy machine may look for a notice when it is gone. */
export function noticesFromNow(): readonly string[] {
  const said: string[] = []
  const observer = new MutationObserver((changes) => {
    for (const { target, addedNodes } of changes) {
      if (target instanceof Element && target.matches('[role=status]')) {
        said.push(...Array.from(addedNodes, (node) => node.textContent ?? ''))
      }
    }
  })
  observer.observe(document.body, { childList: true, subtree: true })
  onTestFinished(() => observer.disconnect())
  return said
}
