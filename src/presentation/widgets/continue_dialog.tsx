import Button from '@mui/material/Button'
import Dialog from '@mui/material/Dialog'
import DialogActions from '@mui/material/DialogActions'
import DialogContent from '@mui/material/DialogContent'
import DialogContentText from '@mui/material/DialogContentText'
import DialogTitle from '@mui/material/DialogTitle'
import type { Navigator, Shown } from '@/presentation/routing/navigator'

/** Asks for the fresh tap that the browser wants. False when the user turned away. */
export async function askForTap(navigator: Navigator): Promise<boolean> {
  return (await navigator.show<boolean>((shown) => <ContinueDialog {...shown} />)) ?? false
}

function ContinueDialog({ open, close }: Shown<boolean>) {
  return (
    <Dialog open={open} onClose={() => close(false)} fullWidth maxWidth="xs">
      <DialogTitle>已准备好</DialogTitle>
      <DialogContent>
        <DialogContentText>浏览器需要你再点一下，才能接着做。</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button onClick={() => close(false)}>取消</Button>
        <Button variant="contained" onClick={() => close(true)}>
          继续
        </Button>
      </DialogActions>
    </Dialog>
  )
}
