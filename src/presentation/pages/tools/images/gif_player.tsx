import { useEffect, useMemo, useState } from 'react'
import { type GifFrame, paint } from '@/core/pictures/gif_file'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'

/** Browsers show frames without a time this long. */
const shortest = 2
const usual = 10

/** Plays frames as they stand in the list, also while it is edited. */
export function GifPlayer({ frames }: { frames: readonly GifFrame[] }) {
  const [place, setPlace] = useState(0)
  const at = place % frames.length
  const frame = frames[at]

  useEffect(() => {
    const delay = frame && frame.delay >= shortest ? frame.delay : usual
    const next = setTimeout(() => setPlace(at + 1), 10 * delay)
    return () => clearTimeout(next)
  }, [at, frame])

  const picture = useMemo(() => frame && paint(frame), [frame])
  return picture && <PictureStage label="动图预览" picture={picture} />
}
