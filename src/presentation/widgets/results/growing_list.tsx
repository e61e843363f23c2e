import { Fragment, type ReactNode } from 'react'
import styles from './growing_list.module.css'
import { useGrowing } from './use_growing'

interface GrowingListProps<Item> {
  items: readonly Item[]
  /** What the items are about. While it stays, other items don't begin the list anew. */
  subject?: unknown
  className?: string
  /** How many are drawn at once: as many as fill a screen keep typing quick. */
  step?: number
  /** For items that come and go one by one: each keeps what is drawn of it. */
  idOf?: (item: Item) => number
  /** Draws one `li`. */
  children: (item: Item, index: number) => ReactNode
}

/** A list of any length: it draws its first items, and more whenever its end comes near the screen. */
export function GrowingList<Item>(props: GrowingListProps<Item>) {
  const { items, subject = items, className, step, idOf, children } = props
  const { count, isWhole, end } = useGrowing<HTMLLIElement>(items.length, subject, step)

  return (
    <ol className={className}>
      {items.slice(0, count).map((item, index) => (
        <Fragment key={idOf?.(item) ?? index}>{children(item, index)}</Fragment>
      ))}
      {!isWhole && <li ref={end} className={styles.end} aria-hidden="true" />}
    </ol>
  )
}
