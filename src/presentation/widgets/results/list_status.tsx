import type { ToolIconName } from '@/domain/entities/tool_item'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import styles from './list_status.module.css'

interface ListStatusProps {
  /** Without an icon something is being loaded. */
  icon?: ToolIconName
  title: string
  message: string
  action?: { readonly label: string; readonly onTap: () => void }
}

/** Stands in the place of a list that is empty, on its way, or couldn't be loaded. */
export function ListStatus({ icon, title, message, action }: ListStatusProps) {
  return (
    <div className={styles.status} role="status">
      {icon ? (
        <SoftIconBox icon={icon} size={44} />
      ) : (
        <span className={styles.spinner}>
          <Spinner size={30} />
        </span>
      )}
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
