import Button from '@mui/material/Button'
import Dialog from '@mui/material/Dialog'
import DialogActions from '@mui/material/DialogActions'
import DialogContent from '@mui/material/DialogContent'
import DialogContentText from '@mui/material/DialogContentText'
import DialogTitle from '@mui/material/DialogTitle'
import type { Navigator, Shown } from '@/presentation/routing/navigator'

interface Question {
  readonly title: string
  readonly text: string
  readonly yes: string
  readonly no?: string
  /** For what takes something away from the user. */
  readonly severe?: boolean
}

/** Asks before something that can't be taken back. True only when the user said yes. */
export async function confirm(navigator: Navigator, question: Question): Promise<boolean> {
  return (await navigator.show<boolean>((shown) => <ConfirmDialog {...question} {...shown} />)) ?? false
}

/** Says something that one can only take note of. */
export async function explain(navigator: Navigator, title: string, text: string): Promise<void> {
  await navigator.show<boolean>((shown) => <ConfirmDialog title={title} text={text} yes="知道了" no="" {...shown} />)
}

function ConfirmDialog({ title, text, yes, no = '取消', severe = false, open, close }: Question & Shown<boolean>) {
  return (
    <Dialog open={open} onClose={() => close(false)} fullWidth maxWidth="xs">
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <DialogContentText>{text}</DialogContentText>
      </DialogContent>
      <DialogActions>
        {no && <Button onClick={() => close(false)}>{no}</Button>}
        <Button variant="contained" color={severe ? 'error' : 'primary'} onClick={() => close(true)}>
          {yes}
        </Button>
      </DialogActions>
    </Dialog>
  )
}
