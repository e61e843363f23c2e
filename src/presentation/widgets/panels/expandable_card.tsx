import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import { type ReactNode, useState } from 'react'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './expandable_card.module.css'

interface ExpandableCardProps {
  title: string
  subtitle?: string
  /** Before the title: a picture or a badge. */
  leading?: ReactNode
  /** Drawn, and its pictures loaded, once a tap has opened the card. */
  children: ReactNode
}

/** A card of which one sees the heading until a tap opens it. */
export function ExpandableCard({ title, subtitle, leading, children }: ExpandableCardProps) {
  const [wasOpened, setWasOpened] = useState(false)
  return (
    <details className={styles.card} onToggle={() => setWasOpened(true)}>
      <summary className={styles.heading}>
        {leading}
        <span className={styles.words}>
          <strong>{title}</strong>
          {subtitle && <small>{subtitle}</small>}
        </span>
        <Icon icon={ExpandMoreRounded} size={22} />
      </summary>
      {wasOpened && <div className={styles.content}>{children}</div>}
    </details>
  )
}
