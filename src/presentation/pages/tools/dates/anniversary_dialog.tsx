import Button from '@mui/material/Button'
import Dialog from '@mui/material/Dialog'
import DialogActions from '@mui/material/DialogActions'
import DialogContent from '@mui/material/DialogContent'
import DialogTitle from '@mui/material/DialogTitle'
import { type FormEvent, useEffect, useRef, useState } from 'react'
import type { AnniversaryEntry } from '@/domain/services/dates/anniversary_tools'
import { useForm } from '@/presentation/models/form'
import type { Shown } from '@/presentation/routing/navigator'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { anniversaryFields, entryWith } from './anniversary_fields'

/** Closes with the changed entry. */
export function AnniversaryDialog({ entry, open, close }: Shown<AnniversaryEntry> & { entry: AnniversaryEntry }) {
  const [fields] = useState(() => anniversaryFields(entry))
  const form = useForm(fields)
  const values = form.peek()
  const element = useRef<HTMLFormElement>(null)
  useEffect(() => element.current?.querySelector('input')?.focus(), [])

  const save = (event: FormEvent) => {
    event.preventDefault()
    if (values) close(entryWith(values, entry))
  }

  return (
    <Dialog open={open} onClose={() => close()} fullWidth maxWidth="xs">
      <form ref={element} onSubmit={save}>
        <DialogTitle>编辑重要日子</DialogTitle>
        <DialogContent>
          <ToolFields form={form} />
        </DialogContent>
        <DialogActions>
          <Button onClick={() => close()}>取消</Button>
          <Button type="submit" variant="contained" disabled={!values}>
            保存
          </Button>
        </DialogActions>
      </form>
    </Dialog>
  )
}
