import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import HourglassTopRounded from '@mui/icons-material/HourglassTopRounded'
import { type Countdown, progress } from '@/core/countdown'
import { format } from '@/domain/services/dates/countdown_tools'
import { ProgressRing } from '@/presentation/widgets/results/progress_ring'
import styles from './countdown_ring.module.css'

/** The time that is left, in a ring that empties. */
export function CountdownRing({ countdown: { status, total, remaining } }: { countdown: Countdown }) {
  const Mark = status === 'completed' ? CheckCircleRounded : HourglassTopRounded
  return (
    <ProgressRing value={progress(remaining, total)} size="14rem" stroke={5.4} className={styles.countdown}>
      <Mark style={{ fontSize: 28 }} />
      <strong role="timer">{format(remaining)}</strong>
      <span>时 : 分 : 秒</span>
    </ProgressRing>
  )
}
