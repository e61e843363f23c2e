import { useLayoutEffect, useRef } from 'react'
import * as AppHaptics from '@/platform/app_haptics'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ProgressRing } from '@/presentation/widgets/results/progress_ring'
import styles from './tool_action_bar.module.css'
import { useTimeLeft } from './use_time_left'

interface ToolActionBarProps {
  busy: boolean
  /** From 0 to 1, while the work tells how far it is. */
  progress?: number
  primaryLabel: string
  primaryIcon: IconSource
  primaryEnabled: boolean
  onPrimary: () => unknown
  secondaryLabel?: string
  onSecondary?: () => unknown
}

const longestShort = 12

/** The bar at the bottom of a tool page with its one or two actions. */
export function ToolActionBar(props: ToolActionBarProps) {
  const { busy, progress, primaryLabel, primaryIcon, primaryEnabled, onPrimary, secondaryLabel, onSecondary } = props

  const navigator = useNavigator()
  const isPressed = useRef(false)
  // The second half of a double tap would pause what the first has just started.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another label is another action
  useLayoutEffect(() => {
    if (isPressed.current) navigator.endTap()
    isPressed.current = false
  }, [primaryLabel])

  const runPrimary = () => {
    isPressed.current = true
    return onPrimary()
  }

  const runSecondary = () => {
    AppHaptics.tap()
    onSecondary?.()
  }

  const percent = busy && progress !== undefined ? Math.floor(progress * 100) : undefined
  const timeLeft = useTimeLeft(busy ? progress : undefined)

  return (
    <div className={styles.bar} data-long={primaryLabel.length > longestShort}>
      {secondaryLabel && (
        <Button className={styles.secondary} variant="outlined" disabled={!onSecondary} onClick={runSecondary}>
          {secondaryLabel}
        </Button>
      )}
      <Button
        className={`${styles.primary} ${busy ? styles.busy : ''}`}
        variant="contained"
        // With `disabled` it would lose the focus, and whoever works by keyboard their place.
        aria-disabled={!primaryEnabled}
        startIcon={
          percent !== undefined ? (
            <span
              role="progressbar"
              aria-label="处理中"
              aria-valuenow={percent}
              aria-valuetext={timeLeft && `${percent}%，${timeLeft}`}
            >
              <ProgressRing value={percent / 100} size="20px" stroke={14} color="currentcolor" />
            </span>
          ) : busy ? (
            <Spinner size={20} label="处理中" />
          ) : (
            <Icon icon={primaryIcon} size={20} />
          )
        }
        onClick={primaryEnabled || busy ? runPrimary : undefined}
      >
        {primaryLabel}
        {percent !== undefined && (
          <span className={styles.percent} aria-hidden>
            {percent}%
          </span>
        )}
        {timeLeft && (
          <span className={styles.timeLeft} aria-hidden>
            {timeLeft}
          </span>
        )}
      </Button>
    </div>
  )
}
