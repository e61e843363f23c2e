import { useState } from 'react'

/** Things that were done one after the other, and those that were taken back. */
export function useUndo<Thing>(start: readonly Thing[] = []) {
  const [state, setState] = useState<{ done: readonly Thing[]; undone: readonly Thing[] }>({
    done: start,
    undone: [],
  })
  const { done, undone } = state
  return {
    done,
    canUndo: done.length > 0,
    canRedo: undone.length > 0,
    add: (thing: Thing) => setState(({ done }) => ({ done: [...done, thing], undone: [] })),
    undo: (count = 1) =>
      setState(({ done, undone }) => ({ done: done.slice(0, -count), undone: [...done.slice(-count), ...undone] })),
    redo: () => setState(({ done, undone }) => ({ done: [...done, ...undone.slice(0, 1)], undone: undone.slice(1) })),
    clear: () => setState({ done: [], undone: [] }),
  }
}
