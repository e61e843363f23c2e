import ExpandMoreRounded from '@mui/icons-material/ExpandMoreRounded'
import type { RumorEntry } from '@/domain/services/feeds/rumors'
import { Icon } from '@/presentation/widgets/basics/icon'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import styles from './rumor_card.module.css'

interface RumorCardProps {
  entry: RumorEntry
  onCopy: (text: string) => Promise<boolean>
}

/** A tap opens it. */
export function RumorCard({ entry: { title, summary, author, date, link }, onCopy }: RumorCardProps) {
  return (
    <details className={styles.card}>
      <summary className={styles.heading}>
        <span className={styles.words}>
          <strong>{title}</strong>
          <small>{[author, date].filter(Boolean).join(' · ')}</small>
        </span>
        <Icon icon={ExpandMoreRounded} size={22} />
      </summary>
      <p className={styles.summary}>{summary}</p>
      {link && (
        <div className={styles.link}>
          <span>{link}</span>
          <CopyButton label="复制来源链接" onCopy={() => onCopy(link)} />
        </div>
      )}
    </details>
  )
}
