import styles from './steps.module.css'

/** What one does here, in order, each a few words. */
export function Steps({ steps }: { steps: readonly string[] }) {
  return (
    <ol className={styles.steps}>
      {steps.map((step, index) => (
        <li key={step}>
          {index + 1} {step}
        </li>
      ))}
    </ol>
  )
}
