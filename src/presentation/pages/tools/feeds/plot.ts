interface Drawing {
  readonly width: number
  readonly height: number
  readonly margin: number
}

/**
 * Spreads points over a drawing, higher values further right and further up. Where all have the same value, they lie at
 * `level`: 0 at the margin, 0.5 in the middle.
 */
export function plot(points: readonly (readonly [number, number])[], drawing: Drawing, level = 0) {
  const { width, height, margin } = drawing
  const x = spread(
    points.map(([value]) => value),
    level,
  )
  const y = spread(
    points.map(([, value]) => value),
    level,
  )
  return points.map((_point, index) => ({
    x: margin + (x[index] ?? 0) * (width - 2 * margin),
    y: height - margin - (y[index] ?? 0) * (height - 2 * margin),
  }))
}

/** From 0 for the lowest to 1 for the highest. */
function spread(values: readonly number[], level: number): readonly number[] {
  const lowest = Math.min(...values)
  const range = Math.max(...values) - lowest
  return values.map((value) => (range > 0 ? (value - lowest) / range : level))
}

/** For the `points` of a polyline. */
export function linePoints(places: ReturnType<typeof plot>): string {
  return places.map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`).join(' ')
}
