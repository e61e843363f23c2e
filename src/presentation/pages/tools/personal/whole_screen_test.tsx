import { useEffect, useState } from 'react'
import { enterFullScreen } from '@/platform/full_screen'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { useModal } from '@/presentation/widgets/dialogs/use_modal'
import { colors, type Pattern, TestPicture } from './test_picture'
import styles from './whole_screen_test.module.css'

/** How long it says what a tap does: afterwards nothing hides a pixel. */
const hintMilliseconds = 2500

/** Fills the screen to its edges. A tap shows the next colour; behind the last one, and on any other pattern, it ends. */
export async function testWholeScreen(navigator: Navigator, pattern: Pattern, first: number): Promise<void> {
  let close = () => {}
  const leave = enterFullScreen(() => close())
  await navigator.show((shown) => {
    close = shown.close
    return <WholeScreenTest pattern={pattern} first={first} {...shown} />
  })
  leave()
}

function WholeScreenTest({ pattern, first, open, close }: Shown<void> & { pattern: Pattern; first: number }) {
  const [shown, setShown] = useState(0)
  const [hinted, setHinted] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setHinted(false), hintMilliseconds)
    return () => clearTimeout(timer)
  }, [])
  const isLast = pattern !== 'solid' || shown === colors.length - 1

  return (
    <div className={styles.layer} role="dialog" aria-label="大屏检测" {...useModal<HTMLDivElement>(open, close)}>
      <TestPicture
        pattern={pattern}
        index={(first + shown) % colors.length}
        hint={hinted ? '轻点换色，看完自动退出' : undefined}
        onTap={isLast ? close : () => setShown(shown + 1)}
      />
    </div>
  )
}
