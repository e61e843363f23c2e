import { useEffect, useRef } from 'react'
import { type Fields, useForm, type Values } from '@/presentation/models/form'
import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { Dialog } from './dialog'
import { useTypedDialog } from './use_typed_dialog'

/**
 * Shows some fields to be changed. Ends with their values, or with nothing when the user left them as they were. While
 * one can't be read there is nothing to save.
 */
export function editFields<F extends Fields>(
  navigator: Navigator,
  title: string,
  fields: F,
): Promise<Values<F> | undefined> {
  return navigator.show<Values<F>>((shown) => <FieldsDialog title={title} fields={fields} {...shown} />)
}

interface FieldsDialogProps<F extends Fields> extends Shown<Values<F>> {
  title: string
  fields: F
}

function FieldsDialog<F extends Fields>({ title, fields, open, close }: FieldsDialogProps<F>) {
  const form = useForm(fields)
  const closeBeside = useTypedDialog(form, { open, close })
  const values = form.peek()
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => element.current?.querySelector('input')?.focus(), [])

  return (
    <Dialog
      ref={element}
      open={open}
      onClose={closeBeside}
      title={title}
      onSubmit={() => values && close(values)}
      actions={
        <>
          <Button onClick={() => close()}>取消</Button>
          <Button type="submit" variant="contained" disabled={!values}>
            保存
          </Button>
        </>
      }
    >
      <ToolFields form={form} />
    </Dialog>
  )
}
