import type { IconSearchEntry } from '@/domain/services/feeds/icon_search'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import styles from './icon_card.module.css'

interface IconCardProps {
  icon: IconSearchEntry
  onCopy: (svg: string) => Promise<boolean>
  onSave: (icon: IconSearchEntry) => unknown
}

export function IconCard({ icon, onCopy, onSave }: IconCardProps) {
  const { id, name, showSvg, updatedAt } = icon
  return (
    <div className={styles.card}>
      {/* As a picture it can neither run nor load anything. */}
      <img className={styles.preview} src={`data:image/svg+xml,${encodeURIComponent(showSvg)}`} alt="" />
      <p className={styles.words}>
        <strong>{name}</strong>
        <small>{[`ID ${id}`, updatedAt].filter(Boolean).join(' · ')}</small>
      </p>
      <CopyButton label="复制 SVG" onCopy={() => onCopy(showSvg)} />
      <SaveButton label="导出 SVG" onSave={() => onSave(icon)} />
    </div>
  )
}
