import { Fragment, type ReactNode, useEffect, useRef, useState } from 'react'
import styles from './growing_list.module.css'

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
  const { items, subject = items, className, step = 100, idOf, children } = props
  const [drawn, setDrawn] = useState({ subject, count: step })
  const end = useRef<HTMLLIElement>(null)
  const count = drawn.subject === subject ? drawn.count : step
  const isWhole = count >= items.length

  useEffect(() => {
    if (!end.current || isWhole) return
    const observer = new IntersectionObserver(
      ([entry]) => entry?.isIntersecting && setDrawn({ subject, count: count + step }),
    )
    observer.observe(end.current)
    return () => observer.disconnect()
  }, [subject, count, step, isWhole])

  return (
    <ol className={className}>
      {items.slice(0, count).map((item, index) => (
        <Fragment key={idOf?.(item) ?? index}>{children(item, index)}</Fragment>
      ))}
      {!isWhole && <li ref={end} className={styles.end} aria-hidden="true" />}
    </ol>
  )
}
