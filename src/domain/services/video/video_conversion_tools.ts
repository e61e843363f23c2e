import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'

/** The wanted container as the engine names it, if it can write it. */
export function validateOutput(wanted: string, supported: readonly string[]): string {
  const format = trim(wanted).toLowerCase()
  if (format !== 'webm' && format !== 'mp4') throw new FormatError('当前轻量转换只允许 WebM 或 MP4')
  if (!supported.includes(format)) throw new FormatError(`当前浏览器不能编码 ${format.toUpperCase()} 视频`)
  return format
}
