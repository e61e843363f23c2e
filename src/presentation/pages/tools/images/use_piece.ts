import { useMemo, useState } from 'react'
import type { ImageSize } from '@/core/pictures/image_size'
import { type Box, crop, type Raster } from '@/core/pictures/raster'
import { workedSize } from '@/platform/images/open_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useNewest } from '@/presentation/models/use_newest'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { Place } from '@/presentation/widgets/surfaces/use_drag'

const most: ImageSize = { width: 1000, height: 750 }
const middle: Place = { x: 0.5, y: 0.5 }

/** A part of the picture at full size. */
export interface Piece {
  readonly raster: Raster
  /** In shares of the picture's sides. */
  readonly centre: Place
}

/** A part of a picture at full size, wherever a finger draws it. What lies around it is there already. */
export function usePiece(picture: OpenedPictureFile | undefined, task: Pick<ToolTask<unknown>, 'fail'>) {
  const [moved, setMoved] = useState<{ picture: OpenedPictureFile | undefined; centre: Place }>()
  const centre = moved && moved.picture === picture ? moved.centre : middle
  const size = useMemo(() => picture && workedSize(picture.full), [picture])
  const column = size && Math.floor((centre.x * size.width) / most.width)
  const row = size && Math.floor((centre.y * size.height) / most.height)
  const wanted = useMemo(
    () => picture && size && { file: picture.file, box: surroundings(size, column ?? 0, row ?? 0) },
    [picture, size, column, row],
  )
  const { result: part } = useNewest(
    picture,
    wanted,
    async ({ file, box }, signal) => ({ box, raster: await pictureService.run('openPart', [file, box], signal) }),
    task.fail,
  )
  const piece = useMemo(() => size && part && pieceOf(part, size, centre), [size, part, centre])
  return size && piece && { size, piece, centre, onMove: (centre: Place) => setMoved({ picture, centre }) }
}

export type MovablePiece = NonNullable<ReturnType<typeof usePiece>>

/** A field of the picture with its neighbours. */
function surroundings(full: ImageSize, column: number, row: number): Box {
  const [left, top] = [Math.max(0, (column - 1) * most.width), Math.max(0, (row - 1) * most.height)]
  return {
    left,
    top,
    width: Math.min(full.width, (column + 2) * most.width) - left,
    height: Math.min(full.height, (row + 2) * most.height) - top,
  }
}

function pieceOf({ box, raster }: { box: Box; raster: Raster }, full: ImageSize, centre: Place): Piece {
  const width = Math.min(most.width, box.width)
  const height = Math.min(most.height, box.height)
  const within = (at: number, room: number) => Math.round(Math.min(room, Math.max(0, at)))
  const left = within(centre.x * full.width - width / 2 - box.left, box.width - width)
  const top = within(centre.y * full.height - height / 2 - box.top, box.height - height)
  return {
    raster: crop(raster, { left, top, width, height }),
    centre: { x: (box.left + left + width / 2) / full.width, y: (box.top + top + height / 2) / full.height },
  }
}

/** How far a piece lies beside the wanted place, in shares of its sides: so it follows the finger at once. */
export function offsetOf({ raster, centre }: Piece, { size, centre: wanted }: MovablePiece): Place {
  return {
    x: ((centre.x - wanted.x) * size.width) / raster.width,
    y: ((centre.y - wanted.y) * size.height) / raster.height,
  }
}
