import { useEffect, useEffectEvent, useState } from 'react'
import styles from './coin_flip.module.css'

interface CoinProps {
  /** The side that lies up. */
  front: boolean
  /** The side on which it is going to land, while it flies. */
  thrown?: boolean
  onLand: (front: boolean) => void
}

const milliseconds = 920

export function Coin({ front, thrown, onLand }: CoinProps) {
  /** How far the flight is, from 0 to 1. */
  const [flown, setFlown] = useState(0)
  const land = useEffectEvent(onLand)

  useEffect(() => {
    if (thrown === undefined) return
    const duration = document.documentElement.dataset.motion === 'reduced' ? 1 : milliseconds
    const start = performance.now()
    let frame = 0
    const fly = () => {
      const passed = Math.min((performance.now() - start) / duration, 1)
      setFlown(passed < 1 ? easeInOut(passed) : 0)
      if (passed < 1) frame = requestAnimationFrame(fly)
      else land(thrown)
    }
    frame = requestAnimationFrame(fly)
    return () => cancelAnimationFrame(frame)
  }, [thrown])

  // One half turn more brings up the other side. The sides change while the coin stands on its edge.
  const halfTurns = thrown === undefined || thrown === front ? 6 : 7
  const isTurned = Math.floor(halfTurns * flown + 0.5) % 2 === 1
  const width = 0.12 + 0.88 * Math.abs(Math.cos(halfTurns * Math.PI * flown))
  return (
    <img
      className={styles.coin}
      src={`assets/illustrations/coin_${front === isTurned ? 'back' : 'front'}.avif`}
      alt=""
      width={184}
      height={184}
      style={{ transform: `rotate(${0.08 * Math.sin(6 * flown)}rad) scaleX(${width})` }}
    />
  )
}

function easeInOut(passed: number): number {
  return passed < 0.5 ? 4 * passed ** 3 : 1 - 4 * (1 - passed) ** 3
}
