import { dateText, parseDateTime } from '@/core/dates'
import type { PlainObject } from '@/core/plain_object'
import { trim } from '@/core/text'

export interface UpdateLogEntry {
  readonly version: string
  /** "2026/08/11", or empty. */
  readonly date: string
  readonly tag: string
  readonly lines: readonly string[]
}

/** Shown until the gateway's release notes are here, and without them. */
export const builtInEntries: readonly UpdateLogEntry[] = [
  {
    version: 'v1.0.0',
    date: '2026/08/11',
    tag: '当前版本',
    lines: [
      '新增最近上新与更新日志双页签',
      '完善真实使用记录、时间筛选与清空逻辑',
      '优化精品工具头部、首页榜单与主题外观',
      '修复收藏页及多个空状态的显示条件',
    ],
  },
  {
    version: 'v0.9.0',
    date: '2026/08/08',
    tag: '功能扩充',
    lines: [
      '完成多批工具页面迁移与页面规范改造',
      '新增精品工具入口、发现分类和最近使用',
      '补充工具评分、搜索与收藏基础能力',
    ],
  },
  {
    version: 'v0.8.0',
    date: '2026/08/05',
    tag: '体验升级',
    lines: ['统一主题颜色、圆角、阴影和页面背景', '优化工具列表间距与移动端触控体验'],
  },
]

/** Of a note's text only the items of its lists are shown. */
export function entryOfNote({ version, published_at, content, summary }: PlainObject): UpdateLogEntry {
  const items = String(content ?? '')
    .split('\n')
    .map(trim)
    .filter((line) => line.startsWith('- '))
    .map((line) => line.slice(2))
  return {
    version: version == null ? '' : `v${version}`,
    date: publishedOn(String(published_at ?? '')),
    tag: '已发布',
    lines: items.length > 0 ? items : [String(summary || '版本更新')],
  }
}

/** The day as it is written; that of UTC when the time names its offset. */
function publishedOn(text: string): string {
  const time = parseDateTime(text)
  if (!time) return ''
  const hasOffset = /:.*(?:Z|[+-]\d\d:?\d\d)$/i.test(text)
  return (hasOffset ? time.toISOString().slice(0, 10) : dateText(time)).replaceAll('-', '/')
}
