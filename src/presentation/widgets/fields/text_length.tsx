import { type TextInput, useTextFact } from '@/presentation/models/text_input'
import styles from './text_length.module.css'

/** Follows the typing, beside a text's title. */
export function TextLength({ input }: { input: TextInput }) {
  return <span className={styles.length}>{useTextFact(input, ({ length }) => length)} 字符</span>
}
