import { useEffect, useRef, useState } from 'react'
import type { Raster } from '@/core/pictures/raster'
import { type Place, useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './loupe_layer.module.css'

interface LoupeLayerProps {
  raster: Raster
  /** The pixel below the finger. */
  onPoint: (x: number, y: number) => void
  /** The finger has left the picture, or the Enter key was pressed. */
  onTake: () => void
}

const shownPixels = 11
/** The loupe's height and its distance from the finger. */
const roomAbove = 135

/** Shows the pixels around the finger, enlarged, above it. The arrow keys move by single pixels. */
export function LoupeLayer({ raster, onPoint, onTake }: LoupeLayerProps) {
  const [shown, setShown] = useState<{ raster: Raster; x: number; y: number }>()
  const place = shown?.raster === raster ? shown : undefined
  const canvas = useRef<HTMLCanvasElement>(null)
  const layer = useRef<HTMLDivElement>(null)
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
    const next = { raster, x: Math.min(width - 1, Math.max(0, x)), y: Math.min(height - 1, Math.max(0, y)) }
    setShown(next)
    onPoint(next.x, next.y)
  }

  /** Beside the finger where there is no room above it. */
  const sideOf = ({ x, y }: { x: number; y: number }) => {
    const room = (y / height) * (layer.current?.getBoundingClientRect().height ?? 0)
    if (room >= roomAbove) return 'above'
    return x < width / 2 ? 'right' : 'left'
  }

  const pointAt = ({ x, y }: Place) => point(Math.floor(x * width), Math.floor(y * height))
  const drag = useDrag({
    begin(at) {
      pointAt(at)
      return true
    },
    move: (_held, _by, at) => pointAt(at),
    end: onTake,
  })

  const steps: Readonly<Record<string, readonly [number, number]>> = {
    ArrowLeft: [-1, 0],
    ArrowRight: [1, 0],
    ArrowUp: [0, -1],
    ArrowDown: [0, 1],
  }

  return (
    <div
      ref={layer}
      className={styles.layer}
      role="application"
      aria-label="在图片上取色"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys work here
      tabIndex={0}
      {...drag}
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
          data-side={sideOf(place)}
          style={{ left: `${((place.x + 0.5) / width) * 100}%`, top: `${((place.y + 0.5) / height) * 100}%` }}
        >
          <canvas ref={canvas} width={shownPixels} height={shownPixels} />
        </div>
      )}
    </div>
  )
}
