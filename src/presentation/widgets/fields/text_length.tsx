import { type TextInput, useTextFact } from '@/presentation/models/text_input'
import styles from './text_length.module.css'

/** Follows the typing, beside a text's title. A text may grow beyond its limit: whoever reads it refuses it. */
export function TextLength({ input, limit }: { input: TextInput; limit?: number }) {
  const length = useTextFact(input, ({ length }) => length)
  return (
    <span className={styles.length} data-over={limit !== undefined && length > limit}>
      {limit === undefined ? `${length} 字符` : `${length} / ${limit}`}
    </span>
  )
}
