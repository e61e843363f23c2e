import { useMemo, useState } from 'react'
import type { Raster } from '@/core/pictures/raster'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useNewest } from '@/presentation/models/use_newest'
import type { OpenedPictureFile } from '@/presentation/models/use_opened_picture'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { Place } from '@/presentation/widgets/surfaces/use_drag'

const middle: Place = { x: 0.5, y: 0.5 }

/** A part of the picture at full size. */
export interface Piece {
  readonly raster: Raster
  readonly centre: Place
}

/** The piece that is wanted, and the one that there is. */
export function usePiece(picture: OpenedPictureFile | undefined, task: Pick<ToolTask<unknown>, 'fail'>) {
  const [moved, setMoved] = useState<{ picture: OpenedPictureFile | undefined; centre: Place }>()
  const centre = moved && moved.picture === picture ? moved.centre : middle
  const wanted = useMemo(() => picture && { file: picture.file, centre }, [picture, centre])
  const { result: piece } = useNewest<typeof wanted & object, Piece>(
    picture,
    wanted,
    async ({ file, centre }, signal) => ({
      raster: await pictureService.run('openPiece', [file, centre], signal),
      centre,
    }),
    task.fail,
  )
  return { piece, centre, move: (centre: Place) => setMoved({ picture, centre }) }
}

/** How far a piece lies beside the place that is wanted, in shares of its sides: it follows the finger at once. */
export function offsetOf({ raster, centre }: Piece, { full }: OpenedPictureFile, wanted: Place): Place {
  return {
    x: ((centre.x - wanted.x) * full.width) / raster.width,
    y: ((centre.y - wanted.y) * full.height) / raster.height,
  }
}
