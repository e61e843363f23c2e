import Button from '@mui/material/Button'
import Dialog from '@mui/material/Dialog'
import DialogActions from '@mui/material/DialogActions'
import DialogContent from '@mui/material/DialogContent'
import DialogTitle from '@mui/material/DialogTitle'
import { type FormEvent, useState } from 'react'
import { trim } from '@/core/text'
import type { Shown } from '@/presentation/routing/navigator'
import { ToolField } from '@/presentation/widgets/fields/tool_field'

/** Closes with the entered address. The page then takes the focus back: the browser would scroll to the top of the text. */
export function LinkDialog({ open, close }: Shown<string>) {
  const [address, setAddress] = useState('https://')

  const apply = (event: FormEvent) => {
    event.preventDefault()
    close(trim(address))
  }

  return (
    <Dialog open={open} onClose={() => close()} fullWidth maxWidth="xs" disableRestoreFocus>
      <form onSubmit={apply}>
        <DialogTitle>设置链接</DialogTitle>
        <DialogContent>
          <ToolField label="URL" inputMode="url" value={address} onChange={setAddress} autoFocus />
        </DialogContent>
        <DialogActions>
          <Button onClick={() => close()}>取消</Button>
          <Button type="submit" variant="contained">
            应用
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  )
}
