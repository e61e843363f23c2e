import { useEffect, useRef, useState } from 'react'
import { timeLeftMeter } from '@/core/time_left'

/** How long the work will still take, such as "还剩不到 2 分钟", from how far it is; undefined while nothing runs or nobody knows. */
export function useTimeLeft(progress: number | undefined): string | undefined {
  const work = useRef<{ readonly tell: ReturnType<typeof timeLeftMeter>; readonly since: number }>(undefined)
  const [text, setText] = useState<string>()
  useEffect(() => {
    if (progress === undefined) work.current = undefined
    else work.current ??= { tell: timeLeftMeter(), since: performance.now() }
    const { tell, since = 0 } = work.current ?? {}
    setText(tell?.({ done: progress ?? 0, seconds: (performance.now() - since) / 1000 }))
  }, [progress])
  return text && `还剩${text}`
}
