import styles from './phrases.module.css'

/** A short text that breaks after its commas, and within a phrase only when that is too long for a line. */
export function Phrases({ text }: { text: string }) {
  return text.split(/(?<=[，、；。])/).map((phrase) => (
    <span key={phrase} className={styles.phrase}>
      {phrase}
    </span>
  ))
}
