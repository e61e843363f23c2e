import { type ReactNode, type TouchEvent, useRef, useState } from 'react'
import * as AppHaptics from '@/platform/app_haptics'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './pull_to_refresh.module.css'

interface PullToRefreshProps {
  /** The indicator turns until this ends. It says itself what went wrong. */
  onRefresh: () => Promise<unknown>
  children: ReactNode
}

/** How far the finger goes until letting go refreshes. */
const threshold = 110

/**
 * Around what a page scrolls, as the first thing in its scrolling column: pulled down at its top, it refreshes.
 * Keyboards and screen readers find a button there.
 */
export function PullToRefresh({ onRefresh, children }: PullToRefreshProps) {
  const [refreshing, setRefreshing] = useState(false)
  const indicator = useRef<HTMLButtonElement>(null)
  const pull = useRef<{ x: number; y: number; distance: number } | null>(null)

  const refresh = async () => {
    if (refreshing) return
    setRefreshing(true)
    await onRefresh().catch(() => {})
    setRefreshing(false)
  }

  // Follows the finger without drawing the page again.
  const show = (distance: number) => {
    indicator.current?.style.setProperty('--pull', String(Math.min(distance / threshold, 1.25)))
    indicator.current?.toggleAttribute('data-pulled', distance > 0)
  }

  const start = ({ touches, target }: TouchEvent) => {
    const finger = touches[0]
    const free = touches.length === 1 && !refreshing && isAtTop(target)
    pull.current = finger && free ? { x: finger.clientX, y: finger.clientY, distance: 0 } : null
  }

  const move = ({ touches }: TouchEvent) => {
    const finger = touches[0]
    if (!pull.current || !finger) return
    const { x, y, distance: before } = pull.current
    const distance = finger.clientY - y
    // A finger that first goes up or aside scrolls something.
    if (before === 0 && distance < Math.abs(finger.clientX - x)) pull.current = null
    else {
      pull.current.distance = Math.max(distance, 0.1)
      if (before < threshold && distance >= threshold) AppHaptics.select()
      show(distance)
    }
  }

  const end = () => {
    if (pull.current && pull.current.distance >= threshold) refresh()
    pull.current = null
    show(0)
  }

  return (
    <div onTouchStart={start} onTouchMove={move} onTouchEnd={end} onTouchCancel={end}>
      <div className={styles.place}>
        <button
          ref={indicator}
          type="button"
          className={styles.indicator}
          aria-label={refreshing ? '正在刷新' : '刷新'}
          data-refreshing={refreshing || undefined}
          onClick={refresh}
        >
          {refreshing ? <Spinner size={22} /> : <ToolIcon name="refresh_rounded" size={22} />}
        </button>
      </div>
      {children}
    </div>
  )
}

/** True when nothing around the touched place has been scrolled down. */
function isAtTop(target: EventTarget): boolean {
  for (let at = target instanceof Element ? target : null; at; at = at.parentElement) {
    if (at.scrollTop > 0) return false
  }
  return true
}
