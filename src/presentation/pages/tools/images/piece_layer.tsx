import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import { type Place, useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './piece_layer.module.css'
import type { Piece } from './use_piece'

interface PieceLayerProps {
  picture: OpenedPictureFile
  piece: Piece
  centre: Place
  onMove: (centre: Place) => void
}

/** A finger draws another part of the picture into view. */
export function PieceLayer({ picture, piece: { raster }, centre, onMove }: PieceLayerProps) {
  const drag = useDrag({
    begin: () => centre,
    move(held, by) {
      const within = (at: number, part: number, whole: number) =>
        Math.min(1 - part / whole / 2, Math.max(part / whole / 2, at))
      const { full } = picture
      onMove({
        x: within(held.x - (by.x * raster.width) / full.width, raster.width, full.width),
        y: within(held.y - (by.y * raster.height) / full.height, raster.height, full.height),
      })
    },
  })
  return <div className={styles.layer} {...drag} />
}
