import { useMemo, useState } from 'react'
import type { Raster } from '@/core/pictures/raster'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useNewest } from '@/presentation/models/use_newest'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { type Place, useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './piece_layer.module.css'

const middle: Place = { x: 0.5, y: 0.5 }

/** A part of the picture at full size, and the place of its middle. */
export function usePiece(picture: OpenedPictureFile | undefined, task: Pick<ToolTask<unknown>, 'fail'>) {
  const [moved, setMoved] = useState<{ picture: OpenedPictureFile | undefined; place: Place }>()
  const place = moved && moved.picture === picture ? moved.place : middle
  const wanted = useMemo(() => picture && { file: picture.file, place }, [picture, place])
  const { result: piece } = useNewest(
    wanted,
    ({ file, place }, signal) => pictureService.run('openPiece', [file, place], signal),
    task.fail,
  )
  return { piece, place, move: (place: Place) => setMoved({ picture, place }) }
}

interface PieceLayerProps {
  picture: OpenedPictureFile
  piece: Raster
  place: Place
  onMove: (place: Place) => void
}

/** A finger draws another part of the picture into view. */
export function PieceLayer({ picture, piece, place, onMove }: PieceLayerProps) {
  const drag = useDrag({
    begin: () => place,
    move(held, by) {
      const within = (at: number, part: number, whole: number) =>
        Math.min(1 - part / whole / 2, Math.max(part / whole / 2, at))
      const { full } = picture
      onMove({
        x: within(held.x - (by.x * piece.width) / full.width, piece.width, full.width),
        y: within(held.y - (by.y * piece.height) / full.height, piece.height, full.height),
      })
    },
  })
  return <div className={styles.layer} {...drag} />
}
