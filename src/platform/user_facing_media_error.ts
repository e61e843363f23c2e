import { failureText, isMissingPart, UnsupportedError } from '@/core/errors'
import { HostError } from './host/host_error'

/** By words in a failure's text, in lower case; the first row that matches counts. */
const knownFailures: readonly (readonly [words: RegExp, message: (action: string) => string])[] = [
  [
    /moov atom not found|invalid data found when processing input/,
    (action) => `${action}失败：视频文件不完整或已损坏，无法读取。请换一个能完整播放到结尾的视频再试。`,
  ],
  [
    /no space left|storage.*full|full.*storage|quotaexceeded/s,
    (action) => `${action}失败：手机存储空间不足，请清理空间后重试。`,
  ],
  [/permission[_ ]denied/, (action) => `${action}失败：没有获得所需权限，请在系统设置中允许后重试。`],
  [/export_cancelled|已取消/, (action) => `已取消${action}。`],
  [/share_cancelled/, () => '已取消分享，文件仍已保存。'],
  [/share_unavailable/, () => '文件已保存，但当前没有可用的系统分享应用。'],
]

/** One short sentence for a failed media operation, export or share. `action` is its name, such as "导出". */
export function userFacingMediaError(error: unknown, action: string): string {
  const text = `${error instanceof HostError ? error.code : ''} ${error}`.toLowerCase()
  const known = knownFailures.find(([words]) => words.test(text))
  if (known) return known[1](action)
  if (isMissingPart(error)) return failureText(error)
  const message = error instanceof Error ? error.message.trim() : ''
  if (error instanceof UnsupportedError && message) return message
  // Only our own messages are Chinese; what libraries and browsers say tells the user nothing.
  if (/\p{Script=Han}/u.test(message)) return `${action}失败：${message}`
  return `${action}失败：文件无法处理，请更换文件后重试。`
}
