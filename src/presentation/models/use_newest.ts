import { useEffect, useEffectEvent, useRef, useState } from 'react'

interface Wanted<Input> {
  readonly subject: unknown
  readonly input: Input
}

type Made<Input, Result> = Wanted<Input> & { readonly result: Result }

/** So many milliseconds a run has to end by itself when it is outdated. */
const patience = 1000

/**
 * A result that follows quick changes, such as a slider's: one run at a time, and after it only the newest change. The
 * last result stays until the next is there, but never for another subject, such as the next picture. `input` must be the
 * same object as long as nothing changed; without one there is no result.
 */
export function useNewest<Input, Result>(
  subject: unknown,
  input: Input | undefined,
  work: (input: Input, signal: AbortSignal) => Promise<Result>,
  onError: (error: unknown) => void,
) {
  const [made, setMade] = useState<Made<Input, Result>>()
  const state = useRef({
    next: undefined as Wanted<Input> | undefined,
    last: undefined as Made<Input, Result> | undefined,
    running: undefined as Promise<void> | undefined,
    stop: new AbortController(),
    begun: 0,
  })
  const run = useEffectEvent(work)
  const fail = useEffectEvent(onError)

  const follow = useEffectEvent(async () => {
    const current = state.current
    for (let wanted = current.next; wanted; wanted = current.next) {
      current.next = undefined
      current.stop = new AbortController()
      current.begun = performance.now()
      const { signal } = current.stop
      try {
        const result = await run(wanted.input, signal)
        if (signal.aborted) continue
        current.last = { ...wanted, result }
        setMade(current.last)
      } catch (error) {
        if (!signal.aborted) fail(error)
      }
    }
    current.running = undefined
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: what runs for one subject ends with it
  useEffect(() => {
    const current = state.current
    return () => {
      current.next = undefined
      current.stop.abort()
    }
  }, [subject])

  useEffect(() => {
    const current = state.current
    current.next = input === undefined ? undefined : { subject, input }
    const { running, stop, begun } = current
    if (running) setTimeout(() => stop.abort(), begun + patience - performance.now())
    if (input !== undefined) current.running ??= follow()
  }, [subject, input])

  return {
    result: input !== undefined && made?.subject === subject ? made?.result : undefined,
    /** The result of the newest input; waits where it is being made. */
    async latest(): Promise<Result | undefined> {
      await state.current.running
      const { last } = state.current
      return last?.input === input ? last?.result : undefined
    },
    /** Ends what runs; the next change begins anew. */
    stop(): void {
      state.current.next = undefined
      state.current.stop.abort()
    },
  }
}
