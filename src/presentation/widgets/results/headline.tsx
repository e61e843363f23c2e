import type { CSSProperties } from 'react'
import styles from './headline.module.css'

/** The one thing that a result is about: as large as its line allows. */
export function Headline({ text, caption }: { text: string; caption?: string }) {
  return (
    <p className={styles.headline}>
      <strong style={{ '--letters': widthOf(text) } as CSSProperties}>{text}</strong>
      {caption}
    </p>
  )
}

/** About how many times its height a text is wide: Chinese letters are as wide as high, others narrower. */
function widthOf(text: string): number {
  return [...text].reduce((width, letter) => width + (letter < '\u2e80' ? 0.7 : 1), 0)
}
