import { ports } from '@/core/ports'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { LatePicture } from '@/presentation/widgets/basics/late_picture'
import styles from './discovery_cards.module.css'

const cards = [
  {
    group: 'creative',
    title: '创作灵感',
    subtitle: '激发创意与表达',
    picture: 'assets/illustrations/home_creative_card.avif',
  },
  {
    group: 'productivity',
    title: '效率办公',
    subtitle: '提升效率更轻松',
    picture: 'assets/illustrations/home_office_card.avif',
  },
  { group: 'life', title: '生活助手', subtitle: '日常所需小帮手', picture: 'assets/illustrations/home_life_card.avif' },
] as const

export function DiscoveryCards() {
  return (
    <div className={styles.cards}>
      {cards.map(({ group, title, subtitle, picture }) => (
        <button
          key={group}
          type="button"
          className={`${styles.card} ${styles[group]}`}
          onClick={() => ports.openRoute(`/discover/${group}`)}
        >
          <span className={styles.title}>
            <AutoFitText text={title} minFontSize={8} />
          </span>
          <span className={styles.subtitle}>
            <AutoFitText text={subtitle} minFontSize={7.5} />
          </span>
          <LatePicture src={picture} />
        </button>
      ))}
    </div>
  )
}
