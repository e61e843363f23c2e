import { CopyButton } from './copy_button'
import styles from './fact_list.module.css'

interface FactListProps {
  facts: readonly (readonly [label: string, value: string])[]
  monospace?: boolean
  /** Makes each row a button that copies its value. */
  onCopy?: (value: string, label: string) => Promise<boolean>
}

/** What was found out, a row each: its name and its value. */
export function FactList({ facts, monospace = false, onCopy }: FactListProps) {
  return (
    <dl className={monospace ? `${styles.facts} ${styles.monospace}` : styles.facts}>
      {facts.map(([label, value]) => (
        <div key={label} className={onCopy ? `${styles.fact} ${styles.copied}` : styles.fact}>
          <dt>{label}</dt>
          <dd>{value}</dd>
          {onCopy && <CopyButton label={`复制${label}`} onCopy={() => onCopy(value, label)} />}
        </div>
      ))}
    </dl>
  )
}
