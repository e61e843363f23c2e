import styles from './usage_empty_state.module.css'

/** `filtered` when there are uses, but none in the chosen range. */
export function UsageEmptyState({ filtered = false }: { filtered?: boolean }) {
  return (
    <div className={styles.state}>
      <img src="assets/illustrations/empty_box.avif" alt="" width={82} height={82} />
      <p className={styles.title}>{filtered ? '当前时间范围暂无记录' : '暂无使用记录'}</p>
      <p className={styles.text}>{filtered ? '切换到“全部”查看其他记录' : '使用工具后会在这里显示'}</p>
    </div>
  )
}
