import { type ComponentProps, type ReactNode, useId } from 'react'
import styles from './dialog.module.css'
import { useModal } from './use_modal'

interface DialogProps extends Omit<ComponentProps<'div'>, 'title' | 'onSubmit'> {
  open: boolean
  /** Without it only its own buttons close it. */
  onClose?: () => void
  title?: ReactNode
  /** Its buttons, the main one last. */
  actions?: ReactNode
  /** Makes it a form that its submit button and the enter key end. */
  onSubmit?: () => void
}

export function Dialog(props: DialogProps) {
  const { open, onClose, title, actions, onSubmit, className = '', children, ...others } = props
  const titleId = useId()
  const content = (
    <>
      {title && (
        <h2 id={titleId} className={styles.title}>
          {title}
        </h2>
      )}
      <div className={styles.content}>{children}</div>
      {actions && <div className={styles.actions}>{actions}</div>}
    </>
  )
  return (
    <div className={styles.layer} {...useModal<HTMLDivElement>(open, onClose)}>
      <div role="dialog" aria-modal aria-labelledby={titleId} className={`${styles.dialog} ${className}`} {...others}>
        {onSubmit ? (
          <form
            className={styles.form}
            onSubmit={(event) => {
              event.preventDefault()
              onSubmit()
            }}
          >
            {content}
          </form>
        ) : (
          content
        )}
      </div>
    </div>
  )
}
