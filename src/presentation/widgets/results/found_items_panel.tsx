import type { ReactNode } from 'react'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { CopyButton } from './copy_button'
import { EmptyResult } from './empty_result'
import styles from './found_items_panel.module.css'
import { GrowingList } from './growing_list'

interface FoundItemsPanelProps<Item> {
  title: string
  /** Stands behind the number of items. */
  unit: string
  items: readonly Item[]
  /** Stands there while there are none. */
  placeholder?: string
  /** Copies all of them, with a button beside the title. */
  copyAll?: { readonly label: string; readonly copy: () => Promise<boolean> }
  className?: string
  children: (item: Item, index: number) => ReactNode
}

/** What was found in a text, one by one. */
export function FoundItemsPanel<Item>(props: FoundItemsPanelProps<Item>) {
  const { title, unit, items, placeholder = '等待提取', copyAll, className, children } = props
  return (
    <SoftPanel color={items.length > 0 ? undefined : 'var(--surface)'} data-result>
      <div className={styles.heading}>
        <h2>{title}</h2>
        <span>
          {items.length} {unit}
        </span>
        {copyAll && <CopyButton label={copyAll.label} onCopy={items.length > 0 ? copyAll.copy : undefined} />}
      </div>
      {items.length > 0 ? (
        <GrowingList items={items} className={className} step={25}>
          {children}
        </GrowingList>
      ) : (
        <EmptyResult text={placeholder} />
      )}
    </SoftPanel>
  )
}
