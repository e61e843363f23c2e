import { useEffect, useEffectEvent, useRef, useState } from 'react'

/**
 * A result that follows quick changes, such as a slider's: one run at a time, and after it only the newest change. The
 * last result stays until the next is there. `input` must be the same object as long as nothing changed; without one
 * there is no result.
 */
export function useNewest<Input, Result>(
  input: Input | undefined,
  work: (input: Input, signal: AbortSignal) => Promise<Result>,
  onError: (error: unknown) => void,
): { readonly result?: Result; readonly isCurrent: boolean } {
  const [shown, setShown] = useState<{ input: Input; result: Result }>()
  const state = useRef({ next: undefined as Input | undefined, running: false, page: new AbortController() })
  const run = useEffectEvent(work)
  const fail = useEffectEvent(onError)

  const follow = useEffectEvent(async () => {
    const current = state.current
    if (current.running) return
    current.running = true
    for (let input = current.next; input !== undefined; input = current.next) {
      current.next = undefined
      const { signal } = current.page
      try {
        const result = await run(input, signal)
        if (!signal.aborted) setShown({ input, result })
      } catch (error) {
        if (!signal.aborted) fail(error)
      }
    }
    current.running = false
  })

  useEffect(() => {
    const current = state.current
    current.page = new AbortController()
    return () => {
      current.next = undefined
      current.page.abort()
    }
  }, [])

  useEffect(() => {
    state.current.next = input
    if (input !== undefined) follow()
  }, [input])

  return input === undefined ? { isCurrent: false } : { result: shown?.result, isCurrent: shown?.input === input }
}
