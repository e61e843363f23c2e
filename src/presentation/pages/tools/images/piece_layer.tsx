import { type PointerEvent, useMemo, useRef, useState } from 'react'
import type { Raster } from '@/core/pictures/raster'
import type { Place } from '@/platform/images/picture_jobs'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useNewest } from '@/presentation/models/use_newest'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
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
  const grip = useRef<{ x: number; y: number; place: Place }>(undefined)

  const begin = (event: PointerEvent<HTMLDivElement>) => {
    event.currentTarget.setPointerCapture(event.pointerId)
    grip.current = { x: event.clientX, y: event.clientY, place }
  }

  const draw = (event: PointerEvent<HTMLDivElement>) => {
    if (!grip.current) return
    const { width } = event.currentTarget.getBoundingClientRect()
    const pixels = piece.width / width
    const within = (at: number, part: number, whole: number) =>
      Math.min(1 - part / whole / 2, Math.max(part / whole / 2, at))
    const { x, y, place } = grip.current
    const { full } = picture
    onMove({
      x: within(place.x - ((event.clientX - x) * pixels) / full.width, piece.width, full.width),
      y: within(place.y - ((event.clientY - y) * pixels) / full.height, piece.height, full.height),
    })
  }

  const end = () => {
    grip.current = undefined
  }

  return (
    <div className={styles.layer} onPointerDown={begin} onPointerMove={draw} onPointerUp={end} onPointerCancel={end} />
  )
}
