import { useState } from 'react'
import { failureText } from '@/core/errors'
import { trim } from '@/core/text'
import { Button } from '@/presentation/widgets/basics/button'
import { MessageField } from '@/presentation/widgets/fields/message_field'
import styles from './reply_bar.module.css'

/** Takes one message after the other. A message that can't be sent stays in its field. */
export function ReplyBar({ onSend }: { onSend: (content: string) => Promise<void> }) {
  const [text, setText] = useState('')
  const [sending, setSending] = useState(false)
  const [failure, setFailure] = useState<string>()

  const send = async () => {
    const content = trim(text)
    if (content === '') return
    setSending(true)
    setFailure(undefined)
    try {
      await onSend(content)
      setText((now) => (now === text ? '' : now))
    } catch (error) {
      setFailure(`没有发送：${failureText(error)}`)
    }
    setSending(false)
  }

  return (
    <>
      {failure && (
        <p className={styles.failure} role="alert">
          {failure}
        </p>
      )}
      <div className={styles.bar}>
        <MessageField
          minLines={1}
          maxLines={4}
          aria-label="补充信息或回复客服"
          placeholder="补充信息或回复客服"
          value={text}
          onChange={setText}
        />
        <Button variant="contained" disabled={sending} onClick={send}>
          发送
        </Button>
      </div>
    </>
  )
}
