import { linePoints, plot } from './plot'
import styles from './plot.module.css'

const drawing = { width: 330, height: 210, margin: 10 }
const { width, height, margin } = drawing

/** A line over a shaded area. A single day is a dot. */
export function GoldChart({ prices }: { prices: readonly number[] }) {
  const places = plot(
    prices.map((price, day) => [day, price]),
    drawing,
    0.5,
  )
  const line = linePoints(places)
  const floor = height - margin
  return (
    <svg className={styles.gold} viewBox={`0 0 ${width} ${height}`} role="img" aria-label="收盘价走势">
      <linearGradient id="gold-area" gradientUnits="userSpaceOnUse" x2="0" y2={height}>
        <stop stopColor="currentColor" stopOpacity="0.25" />
        <stop offset="1" stopColor="currentColor" stopOpacity="0.02" />
      </linearGradient>
      {places.length > 1 ? (
        <>
          <polygon points={`${line} ${width - margin},${floor} ${margin},${floor}`} fill="url(#gold-area)" />
          <polyline points={line} />
        </>
      ) : (
        places.map(({ x, y }) => <circle key={x} cx={x} cy={y} r="5" />)
      )}
    </svg>
  )
}
