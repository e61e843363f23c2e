import { useState } from 'react'
import { dateText } from '@/core/dates'
import { failureText } from '@/core/errors'
import { checked, type MenstrualRecord } from '@/domain/services/calculators/menstrual_records'
import { date, optional } from '@/presentation/models/fields'
import { useForm, type Values } from '@/presentation/models/form'
import type { Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import { useTypedDialog } from '@/presentation/widgets/dialogs/use_typed_dialog'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import styles from './menstrual_record_page.module.css'

export const recordFields = ({ start, end = '' }: { start?: string; end?: string } = {}) => ({
  start: date('开始日期', { start }),
  end: optional(date('结束日期（可选）', { start: end })),
})

export function recordWith({ start, end }: Values<ReturnType<typeof recordFields>>): MenstrualRecord {
  return checked({ start: dateText(start), end: end && dateText(end) }, new Date())
}

interface MenstrualRecordDialogProps extends Shown<MenstrualRecord | 'remove'> {
  record: MenstrualRecord
  /** Throws when the changed record doesn't go with the others: the dialog then stays, with what was typed. */
  check: (edited: MenstrualRecord) => unknown
}

/** Closes with the changed record, or with the wish to remove it. */
export function MenstrualRecordDialog({ record, check, open, close }: MenstrualRecordDialogProps) {
  const [fields] = useState(() => recordFields(record))
  const form = useForm(fields)
  const closeBeside = useTypedDialog(form, { open, close })
  const [error, setError] = useState('')

  const save = () => {
    try {
      const edited = recordWith(form.read())
      check(edited)
      close(edited)
    } catch (failure) {
      setError(failureText(failure))
    }
  }

  return (
    <Dialog
      open={open}
      onClose={closeBeside}
      title="修改记录"
      actions={
        <>
          <Button severe onClick={() => close('remove')}>
            删除
          </Button>
          <Button onClick={() => close()}>取消</Button>
          <Button variant="contained" onClick={save}>
            保存
          </Button>
        </>
      }
    >
      <ToolFields form={form} onChange={() => setError('')} />
      {error && (
        <p className={styles.error} role="alert">
          {error}
        </p>
      )}
    </Dialog>
  )
}
