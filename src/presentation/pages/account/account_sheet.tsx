/*
 * Puts a title, an optional help text, the caller's fields and a submit button into a form on a
 * bottom sheet. The fields' state stays with the caller: `onSubmit` carries no values, and
 * submitting closes nothing by itself.
 */
import { type ReactNode, useId } from 'react'
import { Button } from '@/presentation/widgets/basics/button'
import { BottomSheet } from '@/presentation/widgets/dialogs/bottom_sheet'
import styles from './account_sheet.module.css'

interface AccountSheetProps {
  open: boolean
  onClose: () => void
  title: string
  help?: string
  submitLabel: string
  onSubmit: () => void
  /** For what can't be taken back. */
  severe?: boolean
  children: ReactNode
}

/** A form that comes up from the lower edge. */
export function AccountSheet(props: AccountSheetProps) {
  const { open, onClose, title, help, submitLabel, onSubmit, severe = false, children } = props
  // A generated id keeps the link between sheet and heading unique when several sheets are
  // mounted.
  const titleId = useId()
  return (
    <BottomSheet open={open} onClose={onClose} labelledBy={titleId}>
      <form
        className={styles.sheet}
        onSubmit={(event) => {
          // Without this the browser would send the form itself and load a new page.
          event.preventDefault()
          onSubmit()
        }}
      >
        <h2 id={titleId}>{title}</h2>
        {help && <p className={styles.help}>{help}</p>}
        {children}
        <Button type="submit" variant="contained" severe={severe} className={styles.submit}>
          {submitLabel}
        </Button>
      </form>
    </BottomSheet>
  )
}
