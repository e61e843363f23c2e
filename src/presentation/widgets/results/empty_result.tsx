import styles from './empty_result.module.css'

/** Stands where results will be, or says that there are none. */
export function EmptyResult({ text }: { text: string }) {
  return <p className={styles.empty}>{text}</p>
}
