import { FormatError } from '@/core/errors'
import { baseName } from '@/core/file_names'
import { trim } from '@/core/text'

/** What the sound taken from a clip is called: "clip-audio.wav". */
export function outputName(fileName: string, format: string): string {
  const name = baseName(fileName)
  if (trim(name) === '') throw new FormatError('源文件名无效')
  if (trim(format) === '') throw new FormatError('音频输出格式无效')
  return `${name}-audio.${format}`
}
