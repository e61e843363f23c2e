import type { ReactNode } from 'react'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import styles from './text_pages.module.css'

interface FoundItemsPanelProps {
  title: string
  /** Stands behind the number of items. */
  unit: string
  items: readonly string[]
  /** Stands there while there are none. */
  placeholder?: string
  className?: string
  children: (item: string, index: number) => ReactNode
}

/** What was found in a text, one by one. */
export function FoundItemsPanel(props: FoundItemsPanelProps) {
  const { title, unit, items, placeholder = '等待提取', className, children } = props
  return (
    <SoftPanel color={items.length > 0 ? undefined : 'var(--surface)'}>
      <div className={styles.foundHeading}>
        <h2>{title}</h2>
        {items.length} {unit}
      </div>
      {items.length > 0 ? (
        <GrowingList items={items} className={className} step={25}>
          {children}
        </GrowingList>
      ) : (
        <p className={styles.nothingFound}>{placeholder}</p>
      )}
    </SoftPanel>
  )
}
