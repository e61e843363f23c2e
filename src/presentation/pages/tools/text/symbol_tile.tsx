import { useRef, useState } from 'react'
import { codePoints, type SymbolEntry } from '@/domain/services/text/symbol_catalog_tools'
import styles from './symbol_tile.module.css'

interface SymbolTileProps {
  entry: SymbolEntry
  selected: boolean
  onTap: (entry: SymbolEntry) => void
}

/** A character to tap. Held, it tells its whole name and its code points, and the tap that ends this is none. */
export function SymbolTile({ entry, selected, onTap }: SymbolTileProps) {
  const [held, setHeld] = useState(false)
  const wasHeld = useRef(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const press = () => {
    wasHeld.current = false
    timer.current = setTimeout(() => {
      wasHeld.current = true
      setHeld(true)
    }, 500)
  }
  const release = () => {
    clearTimeout(timer.current)
    setHeld(false)
  }

  return (
    <button
      type="button"
      className={styles.tile}
      aria-pressed={selected}
      data-held={held}
      data-details={`${entry.name}\n${codePoints(entry)}`}
      onPointerDown={press}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      onClick={() => wasHeld.current || onTap(entry)}
    >
      <span className={styles.symbol}>{entry.symbol}</span>
      <span className={styles.name}>{entry.name}</span>
    </button>
  )
}
