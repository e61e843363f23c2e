import { type PointerEvent, useEffect, useRef, useState } from 'react'
import type { Raster } from '@/core/pictures/raster'
import styles from './loupe_layer.module.css'

interface LoupeLayerProps {
  raster: Raster
  /** The pixel below the finger. */
  onPoint: (x: number, y: number) => void
  /** The finger has left the picture, or the Enter key was pressed. */
  onTake: () => void
}

const shownPixels = 11

/** Shows the pixels around the finger, enlarged, above it. The arrow keys move by single pixels. */
export function LoupeLayer({ raster, onPoint, onTake }: LoupeLayerProps) {
  const [place, setPlace] = useState<{ x: number; y: number }>()
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = raster

  useEffect(() => {
    const context = canvas.current?.getContext('2d')
    if (!context || !place) return
    const pixels = new ImageData(shownPixels, shownPixels)
    const reach = (shownPixels - 1) / 2
    for (let row = 0; row < shownPixels; row++) {
      for (let column = 0; column < shownPixels; column++) {
        const [x, y] = [place.x + column - reach, place.y + row - reach]
        if (x < 0 || y < 0 || x >= width || y >= height) continue
        const at = 4 * (y * width + x)
        pixels.data.set(raster.data.subarray(at, at + 4), 4 * (row * shownPixels + column))
      }
    }
    context.putImageData(pixels, 0, 0)
  }, [place, raster, width, height])

  const point = (x: number, y: number) => {
    const next = { x: Math.min(width - 1, Math.max(0, x)), y: Math.min(height - 1, Math.max(0, y)) }
    setPlace(next)
    onPoint(next.x, next.y)
  }

  const follow = (event: PointerEvent<HTMLDivElement>) => {
    if (event.type === 'pointermove' && event.buttons === 0) return
    const box = event.currentTarget.getBoundingClientRect()
    point(
      Math.floor(((event.clientX - box.left) / box.width) * width),
      Math.floor(((event.clientY - box.top) / box.height) * height),
    )
  }

  const steps: Readonly<Record<string, readonly [number, number]>> = {
    ArrowLeft: [-1, 0],
    ArrowRight: [1, 0],
    ArrowUp: [0, -1],
    ArrowDown: [0, 1],
  }

  return (
    <div
      className={styles.layer}
      role="application"
      aria-label="在图片上取色"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys work here
      tabIndex={0}
      onPointerDown={follow}
      onPointerMove={follow}
      onPointerUp={onTake}
      onKeyDown={(event) => {
        if (event.key === 'Enter') onTake()
        const [right, down] = steps[event.key] ?? []
        if (right === undefined || down === undefined) return
        event.preventDefault()
        const { x, y } = place ?? { x: width >> 1, y: height >> 1 }
        point(x + right, y + down)
      }}
    >
      {place && (
        <div
          className={styles.loupe}
          data-below={place.y / height < 0.4}
          style={{ left: `${((place.x + 0.5) / width) * 100}%`, top: `${((place.y + 0.5) / height) * 100}%` }}
        >
          <canvas ref={canvas} width={shownPixels} height={shownPixels} />
        </div>
      )}
    </div>
  )
}
