import ClearRounded from '@mui/icons-material/ClearRounded'
import ContentPasteRounded from '@mui/icons-material/ContentPasteRounded'
import { type RefObject, useRef } from 'react'
import { failureText } from '@/core/errors'
import { ports } from '@/core/ports'
import { trim } from '@/core/text'
import { readClipboard } from '@/platform/clipboard'
import { IconButton } from '@/presentation/widgets/basics/button'
import { ToolLines } from './tool_lines'

interface ShareLinkFieldProps {
  label: string
  hint: string
  value: string
  onChange: (value: string) => void
  /** What the keyboard's own key does; without it that begins a new line. */
  onGo?: () => unknown
  ref?: RefObject<HTMLTextAreaElement | null>
}

/** For a link that another app has copied, with the words that such apps put around it. */
export function ShareLinkField({ value, onChange, ref, ...others }: ShareLinkFieldProps) {
  const own = useRef<HTMLTextAreaElement>(null)
  const field = ref ?? own

  const paste = async () => {
    try {
      const text = trim(await readClipboard())
      if (!text) return ports.showNotice('剪贴板里没有可粘贴的内容', { milliseconds: 4000 })
      onChange(text)
      field.current?.focus()
    } catch (error) {
      ports.showNotice(failureText(error), { kind: 'error' })
    }
  }

  const buttons = (
    <>
      {value && (
        <IconButton aria-label="清空" title="清空" onClick={() => onChange('')}>
          <ClearRounded />
        </IconButton>
      )}
      <IconButton aria-label="粘贴" title="粘贴" onClick={paste}>
        <ContentPasteRounded />
      </IconButton>
    </>
  )
  return <ToolLines ref={field} {...others} inputMode="url" value={value} onChange={onChange} trailing={buttons} />
}
