import type { CSSProperties, ReactNode } from 'react'
import styles from './range_strip.module.css'
import { useSliding } from './use_sliding'

type Range = readonly [start: number, end: number]

interface RangeStripProps {
  label: string
  /** Shares of the whole, from 0 to 1. */
  value: Range
  /** How many places there are between the ends. */
  steps?: number
  /** A place as it is read aloud, such as "0:12.5". */
  textOf: (share: number) => string
  onChange: (value: Range, moved: number) => void
  /** What one chooses from: pictures of a clip, a waveform. */
  children?: ReactNode
}

/** A part of something long, chosen by moving its two ends. */
export function RangeStrip({ label, value, steps = 100, textOf, onChange, children }: RangeStripProps) {
  const [start, end] = value
  const places = { '--from': start, '--to': end } as CSSProperties
  const sliding = useSliding((to: Range) => onChange(to, to[0] === start ? to[1] : to[0]))
  const handle = (name: string, share: number, move: (to: number) => Range) => (
    <input
      type="range"
      className={styles.handle}
      aria-label={label + name}
      aria-valuetext={textOf(share)}
      min={0}
      max={steps}
      value={Math.round(share * steps)}
      onChange={({ target }) => sliding.set(move(target.valueAsNumber / steps))}
      {...sliding.handlers}
    />
  )
  return (
    // Where both ends meet on the right, the start is the one that can still move.
    <div className={styles.strip} style={places} data-start-first={start > 0.5}>
      <div className={styles.ground}>{children}</div>
      <div className={styles.kept} />
      {handle('起点', start, (to) => [Math.min(to, end - 1 / steps), end])}
      {handle('终点', end, (to) => [start, Math.max(to, start + 1 / steps)])}
    </div>
  )
}
