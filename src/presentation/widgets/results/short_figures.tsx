import styles from './short_figures.module.css'

/** A few values with their names, side by side. */
export function ShortFigures({ figures }: { figures: Readonly<Record<string, string>> }) {
  return (
    <dl className={styles.figures}>
      {Object.entries(figures).map(([name, value]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  )
}
