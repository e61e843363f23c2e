import { useState } from 'react'
import { trim } from '@/core/text'
import type { Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from '@/presentation/widgets/dialogs/dialog'
import { ToolField } from '@/presentation/widgets/fields/tool_field'

/** A whole address pasted behind the one that the field starts with. */
const twice = /^https:\/\/(?=https?:\/\/|mailto:)/i

/** Closes with the entered address. */
export function LinkDialog({ open, close }: Shown<string>) {
  const [address, setAddress] = useState('https://')

  return (
    <Dialog
      open={open}
      onClose={() => close()}
      title="设置链接"
      onSubmit={() => close(trim(address).replace(twice, ''))}
      actions={
        <>
          <Button onClick={() => close()}>取消</Button>
          <Button type="submit" variant="contained">
            应用
          </Button>
        </>
      }
    >
      <ToolField label="URL" inputMode="url" value={address} onChange={setAddress} autoFocus />
    </Dialog>
  )
}
