import type { CSSProperties } from 'react'
import { linePoints, plot } from './plot'
import styles from './plot.module.css'

const drawing = { width: 330, height: 230, margin: 18 }
const { width, height } = drawing
const fifths = [1, 2, 3, 4]
const grid = fifths.map((i) => `M${(width * i) / 5} 0V${height}M0 ${(height * i) / 5}H${width}`).join('')

/** Where a storm went, north up. Each direction is stretched to fill the drawing. */
export function StormTrack({ places, color }: { places: readonly (readonly [number, number])[]; color: string }) {
  const points = plot(places, drawing)
  const latest = points.at(-1)
  const step = Math.max(1, Math.floor(points.length / 12))
  return (
    <svg
      className={styles.track}
      style={{ '--tool': color } as CSSProperties}
      viewBox={`0 0 ${width} ${height}`}
      role="img"
      aria-label="台风路径"
    >
      <path className={styles.grid} d={grid} />
      <polyline points={linePoints(points)} />
      {points.map(({ x, y }, index) =>
        // biome-ignore lint/suspicious/noArrayIndexKey: a storm may come to the same place again
        index % step === 0 ? <circle key={index} cx={x} cy={y} r="4" /> : null,
      )}
      {latest && <circle className={styles.latest} cx={latest.x} cy={latest.y} r="8" />}
    </svg>
  )
}
