/*
 * Keeps one module-wide list of short notices and draws it as a polite live region. showTopNotice
 * can be called from code outside React, and the host renders again through useNotifier.
 */
import { ChangeNotifier, useNotifier } from '@/core/change_notifier'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import styles from './top_notice.module.css'

class TopNotices extends ChangeNotifier {
  shown: readonly { readonly id: number; readonly text: string }[] = []
  #nextId = 1

  add(text: string): void {
    const id = this.#nextId++
    // The array is replaced and not changed in place, so a list already handed to a render stays
    // as it was.
    this.shown = [...this.shown, { id, text }]
    this.notifyListeners()
    // Removal goes by id, so a second notice with the same text stays until its own timer ends.
    setTimeout(() => {
      this.shown = this.shown.filter((notice) => notice.id !== id)
      this.notifyListeners()
    }, 1800)
  }
}

const notices = new TopNotices()

/** Says something short at the top of the shell's pages. Each notice lives its own 1.8 seconds. */
export function showTopNotice(text: string): void {
  notices.add(text)
}

export function TopNoticeHost() {
  const { shown } = useNotifier(notices)
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {shown.map(({ id, text }) => (
        <div key={id} className={styles.notice}>
          <span className={styles.icon}>
            <ToolIcon name="check_circle_rounded" size={20} />
          </span>
          <span className={styles.text}>{text}</span>
        </div>
      ))}
    </div>
  )
}
