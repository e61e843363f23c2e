import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import HourglassTopRounded from '@mui/icons-material/HourglassTopRounded'
import { type Countdown, format, progress } from '@/domain/services/dates/countdown_tools'
import styles from './countdown_ring.module.css'

/** The time that is left, in a ring that empties. */
export function CountdownRing({ countdown: { status, total, remaining } }: { countdown: Countdown }) {
  const left = progress(remaining, total)
  const Mark = status === 'completed' ? CheckCircleRounded : HourglassTopRounded
  return (
    <div className={styles.countdown}>
      <svg viewBox="0 0 224 224" className={styles.ring} aria-hidden="true">
        <circle cx="112" cy="112" r="106" />
        {left > 0 && <circle cx="112" cy="112" r="106" pathLength="1" strokeDasharray={`${left} 1`} />}
      </svg>
      <Mark style={{ fontSize: 28 }} />
      <strong role="timer">{format(remaining)}</strong>
      <span>时 : 分 : 秒</span>
    </div>
  )
}
