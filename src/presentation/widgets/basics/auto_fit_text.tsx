import { useLayoutEffect, useRef } from 'react'
import styles from './auto_fit_text.module.css'
import { fittedFontSize } from './fitted_font_size'

interface AutoFitTextProps {
  text: string
  /** At the standard text size; the user's own scales it like every other size. */
  minFontSize: number
  maxLines?: number
  className?: string
}

/** A text whose font shrinks until it fits into its width. It starts from the size of the text around it. */
export function AutoFitText({ text, minFontSize, maxLines = 1, className = '' }: AutoFitTextProps) {
  const ruler = useRef<HTMLSpanElement>(null)

  useLayoutEffect(() => {
    const measured = ruler.current
    if (!measured) return
    texts.set(measured, { text, minFontSize, maxLines })
    // Observing tells the width once before the first drawing, and after every change.
    widths.observe(measured)
    return () => widths.unobserve(measured)
  }, [text, minFontSize, maxLines])

  const lines = maxLines > 1 ? styles.manyLines : styles.oneLine
  return (
    <span className={`${styles.box} ${lines} ${className}`}>
      <span ref={ruler} className={styles.ruler} data-text={text} />
      <span className={styles.text} style={{ WebkitLineClamp: maxLines }}>
        {text}
      </span>
    </span>
  )
}

const texts = new WeakMap<Element, Required<Omit<AutoFitTextProps, 'className'>>>()

/** One observer for all texts of the app. */
const widths = new ResizeObserver((changes) => {
  const scale = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16
  const sizes = changes.map(({ target, contentRect }) => {
    const fit = texts.get(target)
    if (!fit) return undefined
    const { font, fontSize } = getComputedStyle(target)
    const baseSize = Number.parseFloat(fontSize) / scale
    const measure = (text: string) => naturalWidth(text, font) / scale
    const size = fittedFontSize({ ...fit, width: contentRect.width / scale, baseSize, measure })
    return size < baseSize ? `${size / 16}rem` : ''
  })
  // Written after everything was read, so that the page is laid out once for all of them.
  changes.forEach(({ target }, index) => {
    const text = target.nextElementSibling
    if (text instanceof HTMLElement) text.style.fontSize = sizes[index] ?? ''
  })
})

const canvas = new OffscreenCanvas(1, 1).getContext('2d')
const measured = new Map<string, number>()

function naturalWidth(text: string, font: string): number {
  if (!canvas) return 0
  const key = `${font}\n${text}`
  let width = measured.get(key)
  if (width === undefined) {
    canvas.font = font
    width = canvas.measureText(text).width
    if (measured.size > 5000) measured.clear()
    measured.set(key, width)
  }
  return width
}
