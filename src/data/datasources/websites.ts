import type { ToolIconName } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'

const looks: Readonly<Record<string, { color: string; icon: ToolIconName }>> = {
  AI工具: { color: '#6b63c7', icon: 'auto_awesome_rounded' },
  设计素材: { color: '#e07a48', icon: 'palette_rounded' },
  办公效率: { color: '#3a8f72', icon: 'task_alt_rounded' },
  学习资源: { color: '#4d78b8', icon: 'school_rounded' },
  开发工具: { color: '#596776', icon: 'code_rounded' },
  文件工具: { color: '#9a7044', icon: 'folder_rounded' },
}
const otherLook = { color: '#607d8b', icon: 'public_rounded' } as const

let cached: readonly WebsiteItem[] | undefined

/** The directory of recommended websites, read once. */
export async function fetchWebsites(): Promise<readonly WebsiteItem[]> {
  if (cached) return cached
  const response = await fetch('assets/data/websites.json')
  if (!response.ok) throw new Error(`网站列表读取失败（${response.status}）`)
  const entries: unknown = await response.json()
  if (!Array.isArray(entries)) throw new Error('网站列表格式不正确')
  cached = entries.map(websiteOf)
  return cached
}

/** Members that an entry may have besides those shown. */
const extras: Readonly<Record<string, (value: unknown) => boolean>> = {
  tags: Array.isArray,
  isFeatured: (value) => typeof value === 'boolean',
  sourceUrl: (value) => typeof value === 'string',
  verifiedAt: (value) => typeof value === 'string',
}

export function websiteOf(entry: Readonly<Record<string, unknown>>): WebsiteItem {
  const text = (key: string) => {
    const value = entry[key]
    if (typeof value !== 'string') throw new Error(`网站列表缺少 ${key}`)
    return value
  }
  const wrong = Object.keys(extras).find((key) => entry[key] != null && !extras[key]?.(entry[key]))
  if (wrong) throw new Error(`网站列表的 ${wrong} 格式不正确`)
  const category = text('category')
  return {
    id: text('id'),
    name: text('name'),
    description: text('description'),
    category,
    url: text('url'),
    ...(looks[category] ?? otherLook),
  }
}
