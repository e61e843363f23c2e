import { ChangeNotifier, useNotifier } from '@/core/change_notifier'
import type { NoticeKind } from '@/core/ports'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './top_notice.module.css'

const icons = { info: 'check_circle_rounded', error: 'error_outline_rounded' } as const

class TopNotices extends ChangeNotifier {
  shown: readonly { readonly id: number; readonly text: string; readonly kind: NoticeKind }[] = []
  #nextId = 1

  add(text: string, kind: NoticeKind): void {
    const id = this.#nextId++
    this.shown = [...this.shown, { id, text, kind }]
    this.notifyListeners()
    setTimeout(() => {
      this.shown = this.shown.filter((notice) => notice.id !== id)
      this.notifyListeners()
    }, 1800)
  }
}

const notices = new TopNotices()

/** Says something short at the top of the screen. Each notice lives its own 1.8 seconds. */
export function showTopNotice(text: string, kind: NoticeKind = 'info'): void {
  notices.add(text, kind)
}

export function TopNoticeHost() {
  const { shown } = useNotifier(notices)
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {shown.map(({ id, text, kind }) => (
        <div key={id} className={styles.notice}>
          <span className={styles[kind]}>
            <ToolIcon name={icons[kind]} size={20} />
          </span>
          <span className={styles.text}>{text}</span>
        </div>
      ))}
    </div>
  )
}
