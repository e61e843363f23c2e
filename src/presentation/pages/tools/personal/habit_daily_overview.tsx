import { doneOn, type Habits, longest } from '@/domain/services/personal/habits'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ProgressRing } from '@/presentation/widgets/results/progress_ring'
import styles from './habits.module.css'

export function HabitDailyOverview({ habits, day }: { habits: Habits; day: string }) {
  const done = doneOn(habits, day).length
  const ratio = habits.length > 0 ? done / habits.length : 0
  return (
    <SoftPanel className={styles.overview}>
      <ProgressRing value={ratio} size="4.5rem" stroke={10} className={styles.percent}>
        {Math.round(ratio * 100)}%
      </ProgressRing>
      <div className={styles.progress}>
        <h2>每日打卡</h2>
        <p>{habits.length > 0 ? `已完成 ${done} / ${habits.length} 项` : '添加第一个习惯，开始积累'}</p>
      </div>
      <div className={styles.longest}>
        <strong>{longest(habits)} 天</strong>
        <p>最长坚持</p>
      </div>
    </SoftPanel>
  )
}
