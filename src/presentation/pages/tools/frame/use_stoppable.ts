import { useEffect, useState } from 'react'
import type { ToolTask } from '@/presentation/models/use_tool_task'

/** Quick work needs no button that ends it. */
const quick = 1000
/** A tap meant for "停止" may come when the work has just ended, and must not do what the button is there for otherwise. */
const late = 500

/** What the second button of the bar is: while work takes long, it ends it and everything typed stays. */
export function useStoppable(task: Pick<ToolTask<unknown>, 'busy' | 'halt'>, label: string, run?: () => unknown) {
  const { busy, halt } = task
  const [stops, setStops] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setStops(busy), busy ? quick : late)
    return () => clearTimeout(timer)
  }, [busy])
  return stops
    ? { secondaryLabel: '停止', onSecondary: busy ? halt : () => {} }
    : { secondaryLabel: label, onSecondary: run }
}
