import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { Phrases } from '../phrases'
import styles from './add_favorites_card.module.css'

interface AddFavoritesCardProps {
  title: string
  text: string
  onTap: () => void
}

/** Leads to the tool library while there are no favourites. */
export function AddFavoritesCard({ title, text, onTap }: AddFavoritesCardProps) {
  return (
    <SoftPanel className={styles.card}>
      <img src="assets/illustrations/empty_box.avif" alt="" width={96} height={96} />
      <h2 className={styles.title}>{title}</h2>
      <p className={styles.text}>
        <Phrases text={text} />
      </p>
      <button type="button" className={styles.button} onClick={onTap}>
        去工具库看看
      </button>
    </SoftPanel>
  )
}
