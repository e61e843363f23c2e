import { CopyButton } from './copy_button'
import styles from './fact_list.module.css'
import growing from './growing_list.module.css'
import { useGrowing } from './use_growing'

interface FactListProps {
  facts: readonly (readonly [label: string, value: string])[]
  monospace?: boolean
  /** Makes each row a button that copies its value. */
  onCopy?: (value: string, label: string) => Promise<boolean>
}

/** What was found out, a row each: its name and its value. Of a long list, as much as is near the screen. */
export function FactList({ facts, monospace = false, onCopy }: FactListProps) {
  const { count, isWhole, end } = useGrowing<HTMLDivElement>(facts.length, facts)
  return (
    <>
      <dl className={monospace ? `${styles.facts} ${styles.monospace}` : styles.facts}>
        {facts.slice(0, count).map(([label, value]) => (
          <div key={label} className={onCopy ? `${styles.fact} ${styles.copied}` : styles.fact}>
            <dt>{label}</dt>
            <dd>
              {value}
              {onCopy && <CopyButton label={`复制${label}`} onCopy={() => onCopy(value, label)} />}
            </dd>
          </div>
        ))}
      </dl>
      {!isWhole && <div ref={end} className={growing.end} aria-hidden="true" />}
    </>
  )
}
