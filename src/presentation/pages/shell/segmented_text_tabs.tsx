import styles from './segmented_text_tabs.module.css'

interface SegmentedTextTabsProps {
  labels: readonly string[]
  selected: number
  /** Also called for a tap on the selected one. */
  onChange: (index: number) => void
}

/** A bar of equally wide choices, one of them chosen. */
export function SegmentedTextTabs({ labels, selected, onChange }: SegmentedTextTabsProps) {
  return (
    <div className={styles.bar}>
      {labels.map((label, index) => (
        <button
          key={label}
          type="button"
          className={styles.segment}
          aria-pressed={index === selected}
          onClick={() => onChange(index)}
        >
          {label}
        </button>
      ))}
    </div>
  )
}
