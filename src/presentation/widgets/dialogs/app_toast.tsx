import { ChangeNotifier, useNotifier } from '@/core/change_notifier'
import type { NoticeOptions } from '@/core/ports'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './app_toast.module.css'

const icons = { info: 'info_outline_rounded', error: 'error_outline_rounded' } as const

/** The floating text on screen; there is never more than one. */
class Toast extends ChangeNotifier {
  shown: { readonly id: number; readonly text: string; readonly kind?: NoticeOptions['kind'] } | undefined
  #nextId = 1
  #timer: ReturnType<typeof setTimeout> | undefined

  show(text: string, { kind, milliseconds = 2200 }: NoticeOptions): void {
    clearTimeout(this.#timer)
    this.shown = { id: this.#nextId++, text, kind }
    this.notifyListeners()
    this.#timer = setTimeout(() => {
      this.shown = undefined
      this.notifyListeners()
    }, milliseconds)
  }
}

const toast = new Toast()

/** Shows a short floating text in the place of the one before. Without a kind it is a plain hint. */
export function showToast(text: string, options: NoticeOptions = {}): void {
  toast.show(text, options)
}

export function ToastHost() {
  const { shown } = useNotifier(toast)
  return (
    <div className={styles.host} role="status" aria-live="polite">
      {shown && (
        <div key={shown.id} className={styles.toast}>
          {shown.kind && (
            <span className={styles[shown.kind]}>
              <ToolIcon name={icons[shown.kind]} size={20} />
            </span>
          )}
          <span className={styles.text}>{shown.text}</span>
        </div>
      )}
    </div>
  )
}
