import type { Navigator, Shown } from '@/presentation/routing/navigator'
import { Button } from '@/presentation/widgets/basics/button'
import { Dialog } from './dialog'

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

/** Asks before work is lost with its page. */
export function confirmLeaving(navigator: Navigator, title: string, text: string): Promise<boolean> {
  return confirm(navigator, { title, text, yes: '离开', no: '留下', severe: true })
}

/** Says something that one can only take note of. */
export async function explain(navigator: Navigator, title: string, text: string): Promise<void> {
  await navigator.show<boolean>((shown) => <ConfirmDialog title={title} text={text} yes="知道了" no="" {...shown} />)
}

function ConfirmDialog({ title, text, yes, no = '取消', severe = false, open, close }: Question & Shown<boolean>) {
  return (
    <Dialog
      open={open}
      onClose={() => close(false)}
      title={title}
      actions={
        <>
          {no && <Button onClick={() => close(false)}>{no}</Button>}
          <Button variant="contained" severe={severe} onClick={() => close(true)}>
            {yes}
          </Button>
        </>
      }
    >
      <p>{text}</p>
    </Dialog>
  )
}
