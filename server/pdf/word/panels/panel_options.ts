import { type IParagraphOptions, type IRunOptions, ShadingType } from 'docx'
import type { Box } from '../boxes'
import type { Paragraph } from '../paragraphs/paragraphs'
import { borderOf } from '../tables/borders'
import type { Panel, Side } from './panel'

/** The room that Word has at most between a paragraph and its border. */
const widest = 31

const thicknessAt = ({ sides }: Panel, side: Side) => sides.get(side)?.thickness ?? 0

/** Between the line at each side and the texts. Lines of text reach over and under the height at which they stand. */
function roomsOf(panel: Panel) {
  const { left, top, right, bottom, texts, size, lastSize } = panel
  const room = (points: number) => Math.min(widest, Math.max(0, Math.round(points)))
  const before = texts.left - left - thicknessAt(panel, 'left')
  return {
    left: room(before),
    top: room(texts.top - 1.1 * size - top),
    // A short text ends far from its side, and other fonts run a little wider.
    right: room(Math.min(right - texts.right, before) - 0.5 * size),
    bottom: room(bottom - texts.bottom - 0.35 * lastSize),
  }
}

/** Where the lines of its texts may begin and end. */
export function areaWithin(panel: Panel, page: Box): Box {
  const { left, right } = roomsOf(panel)
  return { ...page, left: panel.left + thicknessAt(panel, 'left') + left, right: panel.right - right }
}

/** The ground and borders of a paragraph. Word joins those that have the same. */
export function panelOptions(panel: Panel): Pick<IParagraphOptions, 'border' | 'shading'> {
  const { ground, sides } = panel
  const rooms = roomsOf(panel)
  const border = (['top', 'left', 'bottom', 'right'] as const).flatMap((side) => {
    const stroke = sides.get(side) ?? (ground ? { thickness: 0.5, colour: ground } : undefined)
    return stroke ? [[side, { ...borderOf(stroke), space: rooms[side] }] as const] : []
  })
  return {
    border: Object.fromEntries(border),
    ...(ground && { shading: { type: ShadingType.CLEAR, fill: ground } }),
  }
}

/** The height that borders need above and below a paragraph. */
export function roomAround({ lines }: Paragraph): readonly [above: number, below: number] {
  const { panel } = lines[0].words[0]
  if (!panel) return [0, 0]
  const { top, bottom } = roomsOf(panel)
  const isLast = (lines.at(-1) ?? lines[0]).y > panel.texts.bottom - 1
  return [lines[0].y < panel.texts.top + 1 ? top : 0, isLast ? bottom : 0]
}

/** Word's own highlighter has few colours. */
const highlights = new Map<string, IRunOptions['highlight']>([
  ['ffff00', 'yellow'],
  ['00ff00', 'green'],
  ['00ffff', 'cyan'],
  ['ff00ff', 'magenta'],
])

export function markOf(ground: string): IRunOptions {
  const highlight = highlights.get(ground)
  return highlight ? { highlight } : { shading: { type: ShadingType.CLEAR, fill: ground } }
}
