import type { ClipPlayer } from '@/presentation/models/use_clip_player'
import styles from './clip_status.module.css'

/** What the page's clip does now. */
export function ClipStatus({ player, className = '' }: { player: ClipPlayer; className?: string }) {
  const { text, kind } = player.notice
  return (
    <p role="status" className={`${styles.pill} ${className}`} data-kind={kind}>
      {text}
    </p>
  )
}
