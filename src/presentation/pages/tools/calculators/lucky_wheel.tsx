import { useEffect, useEffectEvent, useRef, useState } from 'react'
import styles from './lucky_wheel.module.css'

interface LuckyWheelProps {
  options: readonly string[]
  /** Where it stops. Each new turn begins from where the last one ended; the first one shown is over. */
  turn?: { readonly place: number }
  onStop: () => void
}

const seconds = 3
const rounds = 6

/** Equal parts that turn below a pointer. */
export function LuckyWheel({ options, turn, onStop }: LuckyWheelProps) {
  const part = 360 / options.length
  /** The middle of this part comes to the top. */
  const stopAt = (place: number) => 360 - (place + 0.5) * part
  const [angle, setAngle] = useState(turn ? stopAt(turn.place) : 0)
  const wheel = useRef<SVGSVGElement>(null)
  const over = useRef(turn)
  const size = Math.min(13, 90 / options.length + 4)
  // Words stand across their part where all have room, else along it, from the middle outwards.
  const room = Math.min(120, (2 * Math.PI * 62) / options.length)
  const isAcross = options.every((option) => option.length * size <= room)
  // Nearer to the middle the parts are narrower than a letter is high.
  const inner = Math.max(18, (size * options.length) / (2 * Math.PI))
  const outer = 94
  const letters = Math.floor((outer - inner) / size)

  const start = useEffectEvent((place: number) => {
    wheel.current?.scrollIntoView({ block: 'nearest' })
    setAngle((before) => before - (before % 360) + 360 * rounds + stopAt(place))
    // Without motion there is no end to wait for.
    if (wheel.current && getComputedStyle(wheel.current).transitionDuration === '0s') onStop()
  })
  useEffect(() => {
    if (turn && turn !== over.current) start(turn.place)
  }, [turn])

  return (
    <div className={styles.frame}>
      <span className={styles.pointer} aria-hidden />
      <svg
        ref={wheel}
        className={styles.wheel}
        style={{ rotate: `${angle}deg`, transitionDuration: `calc(${seconds}s * var(--motion))` }}
        viewBox="-100 -100 200 200"
        role="img"
        aria-label={`转盘：${options.join('、')}`}
        onTransitionEnd={onStop}
      >
        {options.map((option, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: equal options are allowed, and their order is fixed
          <g key={at} transform={`rotate(${(at + 0.5) * part})`}>
            <path d={sector(part)} fill={`hsl(${(at * 360) / options.length + 18} 78% ${at % 2 ? 62 : 70}%)`} />
            <text
              className={styles.text}
              transform={isAcross ? 'translate(0 -62)' : `rotate(-90) translate(${(inner + outer) / 2} 0)`}
              fontSize={size}
            >
              {isAcross ? option : shortened(option, letters)}
            </text>
          </g>
        ))}
        <circle r="13" className={styles.hub} />
      </svg>
    </div>
  )
}

function shortened(text: string, most: number): string {
  const letters = [...text]
  return letters.length <= most ? text : `${letters.slice(0, most - 1).join('')}…`
}

/** A part of the circle whose middle points up. */
function sector(part: number): string {
  // An arc needs two ends, also for a single part.
  const half = Math.min(part / 2, 179.99) * (Math.PI / 180)
  const [x, y] = [98 * Math.sin(half), -98 * Math.cos(half)]
  return `M0 0L${-x} ${y}A98 98 0 ${Number(part > 180)} 1 ${x} ${y}Z`
}
