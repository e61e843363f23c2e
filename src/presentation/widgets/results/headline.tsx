import styles from './headline.module.css'

/** The one thing that a result is about. */
export function Headline({ text, caption }: { text: string; caption?: string }) {
  return (
    <p className={styles.headline}>
      <strong>{text}</strong>
      {caption}
    </p>
  )
}
