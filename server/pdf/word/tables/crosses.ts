import { createCanvas } from '@napi-rs/canvas'
import { type Box, isWithin } from '../boxes'
import type { Words } from '../words'
import type { Grid } from './cells'
import type { Drawn, DrawnRule } from './drawn_lines'
import { gridsOf } from './grids'
import type { Cross } from './table'
import { isToWriteIn } from './writing_grids'

/** Some programs draw each dash by itself. */
const longestDash = 6

const isDashed = ({ isDashed, from, to }: DrawnRule) => isDashed || to - from < longestDash

/** Finds the grids whose squares have a cross in them, and the lines without those. */
export function withoutCrosses(drawn: Drawn, words: readonly Words[]): { crosses: readonly Cross[]; drawn: Drawn } {
  const crosses: Cross[] = []
  const [dashes, lines] = [true, false].map((wanted) => drawn.rules.filter((rule) => isDashed(rule) === wanted))
  if (!dashes?.length || !lines) return { crosses, drawn }
  for (const grid of gridsOf(lines)) {
    const inner = dashes.filter((rule) => isInMiddle(rule, grid))
    const [first] = inner
    if (!first || inner.length < grid.xs.length + grid.ys.length - 2 || !isToWriteIn(grid, words)) continue
    const slanted = drawn.others.filter((box) => isWithin(box, grid, 1))
    const { left, top, right, bottom } = grid
    crosses.push({ left, top, right, bottom, colour: first.colour, isStar: slanted.length >= grid.cells.length })
  }
  const isOfCross = (rule: DrawnRule) => isDashed(rule) && crosses.some((grid) => isWithin(boxOf(rule), grid, 1))
  return { crosses, drawn: { ...drawn, rules: drawn.rules.filter((rule) => !isOfCross(rule)) } }
}

function boxOf({ isLevel, at, from, to }: DrawnRule): Box {
  return isLevel ? { left: from, right: to, top: at, bottom: at } : { left: at, right: at, top: from, bottom: to }
}

function isInMiddle(rule: DrawnRule, { xs, ys, ...grid }: Grid): boolean {
  const places = rule.isLevel ? ys : xs
  const isBetween = places.some((place, at) => Math.abs((place + (places[at + 1] ?? place)) / 2 - rule.at) < 1.5)
  return isBetween && isWithin(boxOf(rule), grid, 1)
}

/** Dots for each point. */
const sharpness = 3

/** A cell's cross as a PNG. */
export function pictureOfCross({ colour, isStar }: Cross, width: number, height: number): Buffer {
  const canvas = createCanvas(Math.round(sharpness * width), Math.round(sharpness * height))
  const context = canvas.getContext('2d')
  const [right, bottom] = [canvas.width, canvas.height]
  context.strokeStyle = `#${colour}`
  context.lineWidth = sharpness / 2
  context.setLineDash([3 * sharpness, 2 * sharpness])
  const draw = (x1: number, y1: number, x2: number, y2: number) => {
    context.beginPath()
    context.moveTo(x1, y1)
    context.lineTo(x2, y2)
    context.stroke()
  }
  draw(0, bottom / 2, right, bottom / 2)
  draw(right / 2, 0, right / 2, bottom)
  if (isStar) {
    draw(0, 0, right, bottom)
    draw(0, bottom, right, 0)
  }
  return canvas.toBuffer('image/png')
}
