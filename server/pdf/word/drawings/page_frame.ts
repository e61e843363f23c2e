import { BorderStyle, type IPageBordersOptions, PageBorderDisplay, PageBorderOffsetFrom } from 'docx'
import type { Box } from '../boxes'
import type { Drawn, DrawnRule, Stroke } from '../tables/drawn_lines'

/** A frame around all that stands on a page, as certificates have. */
export interface PageFrame extends Box, Stroke {
  readonly isDouble: boolean
}

interface Size {
  readonly width: number
  readonly height: number
}

/** How far the lines of a double frame stand apart, in points. */
const widestFrame = 8

/** Frames around a page that have round corners, as four lines each: Word has no others. */
export function squarePageFrames(drawn: Drawn, { width, height }: Size): Drawn {
  const isPageFrame = ({ left, top, right, bottom, stroke }: Drawn['rounded'][number]) =>
    stroke && right - left > 0.75 * width && bottom - top > 0.75 * height
  // A second one within it would frame each paragraph.
  const outer = drawn.rounded.filter(isPageFrame).sort((a, b) => b.right - b.left - a.right + a.left)
  const sides = outer.slice(0, 1).flatMap(({ left, top, right, bottom, stroke }): DrawnRule[] => {
    const { thickness, colour } = stroke ?? { thickness: 1, colour: '000000' }
    return [
      ...[top, bottom].map((at) => ({ thickness, colour, isLevel: true, at, from: left, to: right })),
      ...[left, right].map((at) => ({ thickness, colour, isLevel: false, at, from: top, to: bottom })),
    ]
  })
  const rounded = drawn.rounded.filter((frame) => !isPageFrame(frame))
  return sides.length === 0 ? drawn : { ...drawn, rules: [...drawn.rules, ...sides], rounded }
}

/** Takes the frame of a page out of its lines. Word knows a single one: several stand apart. */
export function withPageFrame(rules: readonly DrawnRule[], size: Size) {
  const first = outermostFrame(rules, size)
  const frames = [first]
  for (let next = first; next.frame; frames.push(next)) next = outermostFrame(next.rules, size)
  const rest = frames.at(-1)?.rules ?? rules
  if (frames.filter(({ frame }) => frame).length < 2) return { ...first, several: [] }
  return { frame: undefined, rules: rest, several: rules.filter((rule) => !rest.includes(rule)) }
}

/** That of a form has the lines of a table at its sides. */
function outermostFrame(rules: readonly DrawnRule[], { width, height }: Size) {
  const [levels, uprights] = [true, false].map((isLevel) => {
    const least = 0.75 * (isLevel ? width : height)
    return rules.filter((rule) => rule.isLevel === isLevel && rule.to - rule.from > least).sort((a, b) => a.at - b.at)
  })
  const [top, bottom, left, right] = [levels?.[0], levels?.at(-1), uprights?.[0], uprights?.at(-1)]
  const none = { frame: undefined, rules }
  if (!top || !bottom || !left || !right || bottom.at - top.at < 0.7 * height || right.at - left.at < 0.7 * width)
    return none
  const box = { left: left.at, top: top.at, right: right.at, bottom: bottom.at }
  const isAtSide = ({ isLevel, at }: DrawnRule) =>
    (isLevel ? [box.top, box.bottom] : [box.left, box.right]).some((side) => Math.abs(at - side) < widestFrame)
  const isLong = ({ isLevel, from, to }: DrawnRule) => to - from > 0.7 * (isLevel ? width : height)
  const own = rules.filter((rule) => isAtSide(rule) && isLong(rule))
  const touches = ({ isLevel, from, to }: DrawnRule) => {
    const [start, end] = isLevel ? [box.left, box.right] : [box.top, box.bottom]
    return from < start + widestFrame || to > end - widestFrame
  }
  if (own.length > 12 || rules.some((rule) => !own.includes(rule) && touches(rule))) return none
  const { thickness, colour } = top
  const frame: PageFrame = { ...box, thickness, colour, isDouble: own.length > 7 }
  return { frame, rules: rules.filter((rule) => !own.includes(rule)) }
}

/** Word has no more room between a frame and the border of the page, or the texts. */
const widestRoom = 31

export function pageBorders(frame: PageFrame, area: Box, { width, height }: Size): IPageBordersOptions {
  const { left, top, right, bottom, thickness, colour, isDouble } = frame
  const toPage = [top, width - right, height - bottom, left]
  const isAtPage = toPage.every((room) => room <= widestRoom)
  const toText = [area.top - top, right - area.right, bottom - area.bottom, area.left - left]
  const [above, behind, below, before] = (isAtPage ? toPage : toText).map((room) => ({
    style: isDouble ? BorderStyle.DOUBLE : BorderStyle.SINGLE,
    size: Math.max(2, Math.min(48, Math.round(8 * thickness))),
    color: colour,
    space: Math.round(Math.max(0, Math.min(widestRoom, room))),
  }))
  return {
    pageBorders: {
      display: PageBorderDisplay.ALL_PAGES,
      offsetFrom: isAtPage ? PageBorderOffsetFrom.PAGE : PageBorderOffsetFrom.TEXT,
    },
    pageBorderTop: above,
    pageBorderRight: behind,
    pageBorderBottom: below,
    pageBorderLeft: before,
  }
}
