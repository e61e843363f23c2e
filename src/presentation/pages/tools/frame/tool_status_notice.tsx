import CheckCircleOutlineRounded from '@mui/icons-material/CheckCircleOutlineRounded'
import ErrorOutlineRounded from '@mui/icons-material/ErrorOutlineRounded'
import InfoOutlineRounded from '@mui/icons-material/InfoOutlineRounded'
import { useEffect, useRef } from 'react'
import * as AppHaptics from '@/platform/app_haptics'
import type { Notice } from '@/presentation/models/use_tool_task'
import { saysSuccess } from './tool_notice'
import styles from './tool_status_notice.module.css'

const icons = { info: CheckCircleOutlineRounded, error: ErrorOutlineRounded, plain: InfoOutlineRounded }

/**
 * The page's notice, below its header. To someone who has scrolled down it shows itself at the top of the screen for a
 * while and then goes back to its place, so the page never moves under the finger. A brief one has no place: it goes.
 */
export function ToolStatusNotice({ notice, brief = false }: { notice: Notice | undefined; brief?: boolean }) {
  const element = useRef<HTMLDivElement>(null)
  const felt = useRef<string>(undefined)
  const said = useRef<{ notice?: Notice; times: number }>({ times: 0 })
  if (said.current.notice !== notice) said.current = { notice, times: said.current.times + 1 }

  useEffect(() => {
    if (!notice) {
      felt.current = undefined
      return
    }
    const shown = { top: '8px', opacity: 1 }
    const visit = element.current?.animate([shown, { ...shown, offset: 0.94 }, { top: '-200px' }], 5000)
    if (felt.current !== notice.text) {
      felt.current = notice.text
      if (notice.kind === 'error') AppHaptics.warn()
      else if (saysSuccess(notice)) AppHaptics.success()
    }
    return () => visit?.cancel()
  }, [notice])

  const kind = notice?.kind ?? 'info'
  const look = [styles.notice, styles[kind], brief && styles.brief]
  const Icon = icons[kind]
  return (
    <div
      ref={element}
      role="status"
      aria-live={notice?.counts ? 'off' : 'polite'}
      className={look.filter(Boolean).join(' ')}
    >
      {notice && (
        <p key={said.current.times} className={styles.box}>
          <Icon style={{ fontSize: 20 }} />
          {notice.text}
        </p>
      )}
    </div>
  )
}
