interface Drawing {
  readonly width: number
  readonly height: number
  readonly margin: number
}

type Point = readonly [number, number]

/**
 * Spreads points over a drawing, higher values further right and further up. Where all have the same value, they lie at
 * `level`: 0 at the margin, 0.5 in the middle.
 */
export function plot(points: readonly Point[], { width, height, margin }: Drawing, level = 0) {
  const spread = (axis: 0 | 1) => {
    const values = points.map((point) => point[axis])
    const lowest = Math.min(...values)
    const range = Math.max(...values) - lowest
    return (point: Point) => (range > 0 ? (point[axis] - lowest) / range : level)
  }
  const [right, up] = [spread(0), spread(1)]
  return points.map((point) => ({
    x: margin + right(point) * (width - 2 * margin),
    y: height - margin - up(point) * (height - 2 * margin),
  }))
}

/** For the `points` of a polyline. */
export function linePoints(places: ReturnType<typeof plot>): string {
  return places.map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`).join(' ')
}
