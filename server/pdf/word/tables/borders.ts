import { BorderStyle } from 'docx'
import type { Stroke } from './drawn_lines'

/** Word counts in eighths of a point. */
export function borderOf(stroke: Stroke | undefined) {
  if (!stroke) return { style: BorderStyle.NONE, size: 0 }
  const size = Math.max(2, Math.min(48, Math.round(8 * stroke.thickness)))
  return { style: stroke.isDashed ? BorderStyle.DASHED : BorderStyle.SINGLE, size, color: stroke.colour }
}
