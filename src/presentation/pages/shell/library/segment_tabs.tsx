import * as AppHaptics from '@/platform/app_haptics'
import styles from './segment_tabs.module.css'

interface SegmentTabsProps<Label extends string> {
  labels: readonly Label[]
  selected: Label
  /** Also called for a tap on the selected one. */
  onChange: (label: Label) => void
}

export function SegmentTabs<Label extends string>({ labels, selected, onChange }: SegmentTabsProps<Label>) {
  const choose = (label: Label) => {
    AppHaptics.select()
    onChange(label)
  }
  return (
    <div className={styles.bar}>
      {labels.map((label) => (
        <button
          key={label}
          type="button"
          className={styles.segment}
          aria-pressed={label === selected}
          onClick={() => choose(label)}
        >
          {label}
        </button>
      ))}
    </div>
  )
}
