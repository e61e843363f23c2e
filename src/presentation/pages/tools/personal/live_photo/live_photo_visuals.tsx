import ImageRounded from '@mui/icons-material/ImageRounded'
import MovieRounded from '@mui/icons-material/MovieRounded'
import type { LiveMediaItem } from '@/domain/services/personal/live_photo/live_photo_models'
import { useFileAddress } from '@/presentation/models/use_file_address'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './live_photo_visuals.module.css'

interface RingProps {
  size: number
  stroke: number
}

/** The sign of a live photo: two rings and a dot. */
export function LiveRingIcon({ size, stroke }: RingProps) {
  const half = size / 2
  const circle = { cx: half, cy: half }
  return (
    <svg width={size} height={size} fill="none" stroke="currentColor" strokeWidth={stroke} aria-hidden="true">
      <circle {...circle} r={half - stroke / 2} />
      <circle {...circle} r={(half - stroke) * 0.52} />
      <circle {...circle} r={half * 0.19} fill="currentColor" stroke="none" />
    </svg>
  )
}

/** Turns while something is on its way. */
export function LiveSpinnerRing({ size, stroke, track = false }: RingProps & { track?: boolean }) {
  const circle = { cx: size / 2, cy: size / 2, r: (size - stroke) / 2, strokeWidth: stroke }
  return (
    <svg className={styles.spinner} width={size} height={size} fill="none" stroke="currentColor" aria-hidden="true">
      {track && <circle {...circle} opacity={0.18} />}
      <circle {...circle} pathLength={360} strokeDasharray="207 360" strokeLinecap="round" />
    </svg>
  )
}

/** The picture of an item, or its first one, over the whole box. */
export function LiveMediaView({ item }: { item: LiveMediaItem }) {
  const address = useFileAddress(item.still)
  if (!item.still) return <MediaPlaceholder icon={item.kind === 'video' ? MovieRounded : ImageRounded} />
  return <img className={styles.media} src={address} alt={item.name} decoding="sync" draggable={false} />
}

export function MediaPlaceholder({ icon }: { icon: IconSource }) {
  return (
    <span className={styles.placeholder}>
      <Icon icon={icon} size={34} />
    </span>
  )
}
