import type { Words } from '../words'

const point = /^[●○\s]+$/

/**
 * Programs for statistics write the points of their plots as text, at thousands of heights. Marks of lists and tables
 * stand in lines.
 */
export function withoutPoints(all: readonly Words[]): readonly Words[] {
  const points = all.filter(({ text }) => text.trim() && point.test(text))
  // In halves of a point, as is half of their size.
  const heights = [...new Set(points.map(({ y }) => Math.round(2 * y)))].sort((a, b) => a - b)
  const half = points.reduce((largest, { size }) => Math.max(largest, size), 0)
  const close = heights.filter((height, at) => height - (heights[at - 1] ?? -half) < half)
  if (close.length < 20 || close.length < heights.length / 2) return all
  const plotted = new Set(points)
  return all.filter((words) => !plotted.has(words))
}
