import { type ReactNode, useLayoutEffect, useRef } from 'react'
import styles from './css_previews.module.css'

interface WearingProps {
  /** One declaration, such as "box-shadow: 0px 8px 24px black;". */
  css: string
  className?: string
  style?: React.CSSProperties
  children?: ReactNode
}

/**
 * Wears the very CSS that the page shows. Only the declared property is set: whatever else was typed into it can't bring
 * others along.
 */
export function Wearing({ css, className, style, children }: WearingProps) {
  const element = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const property = css.slice(0, css.indexOf(':'))
    const own = element.current?.style
    own?.setProperty(property, css.slice(property.length + 1).replace(/;$/, ''))
    return () => {
      own?.removeProperty(property)
    }
  }, [css])
  return (
    <div ref={element} className={className} style={style}>
      {children}
    </div>
  )
}

/** The light ground on which a sample stands. */
export function Stage({ height = 180, children }: { height?: number; children: ReactNode }) {
  return (
    <div className={styles.stage} style={{ height }}>
      {children}
    </div>
  )
}

export function SampleBox({ css, color }: { css: string; color: string }) {
  return (
    <Stage>
      <Wearing css={css} className={styles.box} style={{ backgroundColor: color }}>
        Preview
      </Wearing>
    </Stage>
  )
}

interface MovingBoxProps {
  from: string
  to: string
  seconds: number
  color: string
}

/** Runs again and again, so that it can be watched. */
export function MovingBox({ from, to, seconds, color }: MovingBoxProps) {
  const element = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const steps = [{ transform: from }, { transform: to }]
    const timing = { duration: 1000 * seconds, easing: 'ease-in-out', iterations: Number.POSITIVE_INFINITY }
    const running = seconds > 0 ? element.current?.animate(steps, timing) : undefined
    return () => running?.cancel()
  }, [from, to, seconds])
  return (
    <Stage>
      <div ref={element} className={styles.box} style={{ backgroundColor: color }}>
        Preview
      </div>
    </Stage>
  )
}

const largestSample = 96

/** A letter in each size, from the smallest. */
export function SizeSamples({ sizes, color }: { sizes: readonly number[]; color: string }) {
  return (
    <Stage>
      <p className={styles.sizes} style={{ color }}>
        {sizes.map((size) => (
          <span key={size} style={{ fontSize: Math.min(size, largestSample) }}>
            永
          </span>
        ))}
      </p>
    </Stage>
  )
}

/** A bar as long as each step. */
export function LengthSamples({ lengths, color }: { lengths: readonly number[]; color: string }) {
  return (
    <Stage>
      <div className={styles.lengths}>
        {lengths.map((length) => (
          <div key={length} style={{ width: length, backgroundColor: color }} />
        ))}
      </div>
    </Stage>
  )
}
