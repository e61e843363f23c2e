import { answerTime, type AnswerSource as Source } from '@/core/answer_source'
import styles from './answer_source.module.css'

/** Whom an answer is from, and from when. Stands inside the panel, so that a picture of it says so too. */
export function AnswerSource({ source }: { source: Source | undefined }) {
  if (!source) return null
  return (
    <p className={styles.source}>
      来源：{source.name} · {answerTime(source)}
    </p>
  )
}
