import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import type { Notice } from '@/presentation/models/use_tool_task'
import styles from './spoken_result.module.css'

interface SpokenResultProps {
  content: RefObject<HTMLElement | null>
  /** How many there have been. */
  results: number
  notice: Notice | undefined
}

/** Reads a new result's beginning to those who don't see it, where no notice tells of it. */
export function SpokenResult({ content, results, notice }: SpokenResultProps) {
  const [text, setText] = useState('')
  const speak = useEffectEvent(() => {
    // biome-ignore lint/performance/useDomNodeTextContent: figures that stand in lines of their own aren't read as one word.
    if (!notice) setText(content.current?.querySelector<HTMLElement>('[data-result]')?.innerText.slice(0, 120) ?? '')
  })
  useEffect(() => {
    if (results === 0) return
    speak()
    const end = setTimeout(() => setText(''), 500)
    return () => clearTimeout(end)
  }, [results])
  return (
    <p aria-live="polite" className={styles.spoken}>
      {text}
    </p>
  )
}
