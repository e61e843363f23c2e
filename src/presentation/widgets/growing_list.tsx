import { Fragment, type ReactNode, useEffect, useRef, useState } from 'react'
import styles from './growing_list.module.css'

interface GrowingListProps<Item> {
  items: readonly Item[]
  className?: string
  /** How many are drawn at once: as many as fill a screen keep typing quick. */
  step?: number
  /** Draws one `li`. */
  children: (item: Item, index: number) => ReactNode
}

/** A list of any length: it draws its first items, and more whenever its end comes near the screen. */
export function GrowingList<Item>({ items, className, step = 100, children }: GrowingListProps<Item>) {
  const [drawn, setDrawn] = useState({ items, count: step })
  const end = useRef<HTMLLIElement>(null)
  const count = drawn.items === items ? drawn.count : step
  const isWhole = count >= items.length

  useEffect(() => {
    if (!end.current || isWhole) return
    const observer = new IntersectionObserver(
      ([entry]) => entry?.isIntersecting && setDrawn({ items, count: count + step }),
    )
    observer.observe(end.current)
    return () => observer.disconnect()
  }, [items, count, step, isWhole])

  return (
    <ol className={className}>
      {items.slice(0, count).map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: results are replaced as a whole, never reordered
        <Fragment key={index}>{children(item, index)}</Fragment>
      ))}
      {!isWhole && <li ref={end} className={styles.end} aria-hidden="true" />}
    </ol>
  )
}
