import type { RumorEntry } from '@/domain/services/feeds/rumors'
import { ExpandableCard } from '@/presentation/widgets/panels/expandable_card'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import styles from './rumor_card.module.css'

interface RumorCardProps {
  entry: RumorEntry
  onCopy: (text: string) => Promise<boolean>
}

export function RumorCard({ entry: { title, summary, author, date, link }, onCopy }: RumorCardProps) {
  return (
    <ExpandableCard title={title} subtitle={[author, date].filter(Boolean).join(' · ')}>
      <p className={styles.summary}>{summary}</p>
      {link && (
        <div className={styles.link}>
          <span>{link}</span>
          <CopyButton label="复制来源链接" onCopy={() => onCopy(link)} />
        </div>
      )}
    </ExpandableCard>
  )
}
