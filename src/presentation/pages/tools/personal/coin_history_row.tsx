import SpaRounded from '@mui/icons-material/SpaRounded'
import StarRounded from '@mui/icons-material/StarRounded'
import { type CoinFlip, timeOfDay } from '@/domain/services/personal/coin_flips'
import styles from './coin_flip.module.css'

export function sideOf(front: boolean): string {
  return front ? '正面 · 幸运星' : '反面 · 四叶草'
}

export function CoinHistoryRow({ flip }: { flip: CoinFlip }) {
  const Mark = flip.front ? StarRounded : SpaRounded
  return (
    <li className={styles.flip}>
      <span className={flip.front ? styles.front : styles.back}>
        <Mark style={{ fontSize: 17 }} />
      </span>
      <strong>{sideOf(flip.front)}</strong>
      <time>{timeOfDay(flip)}</time>
    </li>
  )
}
