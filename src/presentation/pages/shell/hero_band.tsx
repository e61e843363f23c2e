import type { CSSProperties, ReactNode } from 'react'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import styles from './hero_band.module.css'

interface HeroBandProps {
  title: string
  subtitle: string
  /** A picture at the top right, 150 high at the most, with its distances from the band's edges. */
  illustration: { readonly path: string; readonly width: number; readonly right: number; readonly top: number }
  /** Stands above the picture in the corner. */
  action?: ReactNode
}

/** The head of a tab: its name beside a picture. */
export function HeroBand({ title, subtitle, illustration, action }: HeroBandProps) {
  const { path, width, right, top } = illustration
  const place = { '--picture-width': `${width}px`, '--picture-right': `${right}px` } as CSSProperties
  return (
    <header className={styles.band} style={place}>
      <img className={styles.illustration} src={path} alt="" style={{ top }} />
      <h1 className={styles.title}>{title}</h1>
      <p className={styles.subtitle}>
        <AutoFitText text={subtitle} minFontSize={10} />
      </p>
      <div className={styles.action}>{action}</div>
    </header>
  )
}
