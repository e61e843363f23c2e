import type { ToolIconName } from '@/domain/entities/tool_item'
import { SoftIconBox } from '@/presentation/widgets/soft_icon_box'
import styles from './library_status.module.css'

interface LibraryStatusProps {
  /** Without an icon something is being loaded. */
  icon?: ToolIconName
  title: string
  message: string
  action?: { readonly label: string; readonly onTap: () => void }
}

export const nothingFound = { title: '没有找到工具', message: '请尝试名称、分类或功能关键词' }

/** Stands in the place of a list that is empty, on its way, or couldn't be loaded. */
export function LibraryStatus({ icon, title, message, action }: LibraryStatusProps) {
  return (
    <div className={styles.status} role="status">
      {icon ? <SoftIconBox icon={icon} color="var(--accent-text)" size={44} /> : <span className={styles.spinner} />}
      <p className={styles.title}>{title}</p>
      <p className={styles.message}>{message}</p>
      {action && (
        <button type="button" className={styles.action} onClick={action.onTap}>
          {action.label}
        </button>
      )}
    </div>
  )
}
