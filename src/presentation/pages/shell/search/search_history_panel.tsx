import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './search_history_panel.module.css'

interface SearchHistoryPanelProps {
  history: readonly string[]
  onUse: (text: string) => void
  onRemove: (text: string) => void
  onClear: () => void
}

export function SearchHistoryPanel({ history, onUse, onRemove, onClear }: SearchHistoryPanelProps) {
  if (history.length === 0) return null
  return (
    <section>
      <div className={styles.heading}>
        <span className={styles.icon}>
          <ToolIcon name="history_rounded" size={18} />
        </span>
        <h2 className={styles.title}>搜索历史</h2>
        <button type="button" className={styles.clear} onClick={onClear}>
          清空
        </button>
      </div>
      <ul className={styles.chips}>
        {history.map((text) => (
          <li key={text} className={styles.chip}>
            <button type="button" className={styles.text} onClick={() => onUse(text)}>
              {text}
            </button>
            <button type="button" className={styles.remove} aria-label={`删除“${text}”`} onClick={() => onRemove(text)}>
              <ToolIcon name="close_rounded" size={14} />
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
}
