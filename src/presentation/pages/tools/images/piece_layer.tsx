import { useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './piece_layer.module.css'
import type { MovablePiece } from './use_piece'

/** A finger draws another part of the picture into view. */
export function PieceLayer({ size, piece: { raster }, centre, onMove }: MovablePiece) {
  const drag = useDrag({
    begin: () => centre,
    move(held, by) {
      const part = { x: raster.width / size.width, y: raster.height / size.height }
      const within = (at: number, share: number) => Math.min(1 - share / 2, Math.max(share / 2, at))
      onMove({ x: within(held.x - by.x * part.x, part.x), y: within(held.y - by.y * part.y, part.y) })
    },
  })
  return <div className={styles.layer} {...drag} />
}
