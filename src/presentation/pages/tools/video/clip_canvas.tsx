import type { CSSProperties, ReactNode } from 'react'
import styles from './clip_canvas.module.css'

/** The frame of what comes out, width by height, with a picture of the clip in it. */
export function ClipCanvas({ shape, children }: { shape: number; children: ReactNode }) {
  return (
    <div className={styles.room}>
      <div className={styles.canvas} style={{ '--shape': shape } as CSSProperties}>
        {children}
      </div>
    </div>
  )
}
