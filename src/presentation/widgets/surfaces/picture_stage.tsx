import { Children, type ReactNode, useEffect, useRef } from 'react'
import type { Raster } from '@/core/pictures/raster'
import { useFileAddress } from '@/presentation/models/use_file_address'
import styles from './picture_stage.module.css'
import type { Place } from './use_drag'
import { usePinch } from './use_pinch'

interface PictureStageProps {
  /** What is shown; kept by the caller. */
  picture: ImageBitmap | Raster
  label: string
  /** The same picture as a file that moves. */
  film?: Blob | undefined
  /** What the picture is of: as long as that stays the same, it stays enlarged. */
  subject?: unknown
  /** How far the picture is drawn aside, in shares of its sides. */
  offset?: Place
  /** Lies over the picture and takes one finger; two always zoom. */
  children?: ReactNode
  /** What lies over it are handles alone: a finger beside them scrolls the page as usual. */
  handles?: boolean
  /** Leaves room for handles that stand over the picture's edge. */
  framed?: boolean
}

/** A picture as large as the page lets it be. Two fingers enlarge and move it. */
export function PictureStage(props: PictureStageProps) {
  const { picture, label, film, subject, offset, children, handles = false, framed = handles } = props
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = picture
  const pinch = usePinch(subject)
  const moving = useFileAddress(film)
  const isLayered = Children.toArray(children).length > 0 && !handles

  useEffect(() => {
    const context = canvas.current?.getContext('2d')
    if (!context) return
    if (picture instanceof ImageBitmap) {
      context.clearRect(0, 0, picture.width, picture.height)
      context.drawImage(picture, 0, 0)
    } else context.putImageData(new ImageData(picture.data, picture.width, picture.height), 0, 0)
  }, [picture])

  return (
    <div className={styles.stage} ref={pinch.stage} data-layered={isLayered} data-framed={framed}>
      <div className={styles.picture} ref={pinch.content} style={{ '--shape': width / height } as React.CSSProperties}>
        <canvas
          ref={canvas}
          className={styles.canvas}
          style={offset && { translate: `${100 * offset.x}% ${100 * offset.y}%` }}
          {...{ width, height }}
          hidden={moving !== undefined}
          role="img"
          aria-label={label}
        />
        {moving && <img className={styles.canvas} src={moving} alt={label} draggable={false} />}
        {children}
      </div>
    </div>
  )
}
