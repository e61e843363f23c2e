import type { ToolCategory, ToolIconName, ToolItem } from '@/domain/entities/tool_item'

export interface ToolCategoryDefinition {
  readonly id: string
  readonly title: string
  readonly subtitle: string
  readonly color: string
  readonly icon: ToolIconName
  /** Other names under which tools belong here. */
  readonly aliases: readonly string[]
}

const productivity = {
  id: 'productivity',
  title: '效率办公',
  subtitle: '任务、专注、记录、表格与办公辅助',
  color: '#4c7b68',
  icon: 'task_alt_rounded',
  aliases: ['办公工具'],
} as const satisfies ToolCategoryDefinition

/** In the order in which home and the library show them. */
export const definitions = [
  {
    id: 'text',
    title: '文本处理',
    subtitle: '清洗、提取、统计、转换与排版',
    color: '#377dce',
    icon: 'text_fields_rounded',
    aliases: ['文本工具', '文字应用'],
  },
  {
    id: 'developer',
    title: '开发与编码',
    subtitle: '代码、数据格式、编码与调试',
    color: '#e45d4f',
    icon: 'code_rounded',
    aliases: ['开发工具', '编程工具', '编程应用', '编码工具'],
  },
  {
    id: 'image',
    title: '图片处理',
    subtitle: '压缩、裁剪、转换、取色与增强',
    color: '#7657c8',
    icon: 'image_rounded',
    aliases: ['图片工具', '图片应用'],
  },
  {
    id: 'media',
    title: '音视频',
    subtitle: '视频、音频、录制与媒体转换',
    color: '#d75a8a',
    icon: 'movie_filter_rounded',
    aliases: ['视频工具', '音频工具'],
  },
  {
    id: 'documents',
    title: 'PDF与文档',
    subtitle: 'PDF、文档、表格与办公文件',
    color: '#3a9b72',
    icon: 'description_rounded',
    aliases: ['PDF工具', '文档工具'],
  },
  {
    id: 'files',
    title: '文件工具',
    subtitle: '文件识别、信息、压缩包与校验',
    color: '#517a8b',
    icon: 'folder_copy_rounded',
    aliases: ['文件处理'],
  },
  productivity,
  {
    id: 'conversion',
    title: '单位换算',
    subtitle: '长度、面积、温度、速度与进制',
    color: '#168f92',
    icon: 'swap_horiz_rounded',
    aliases: ['单位转换'],
  },
  {
    id: 'daily',
    title: '生活实用',
    subtitle: '日期、计时、健康与日常助手',
    color: '#448ccb',
    icon: 'event_available_rounded',
    aliases: ['生活应用', '生活工具', '生活助手', '实用工具', '其他应用', '日期时间'],
  },
  {
    id: 'education',
    title: '学习教育',
    subtitle: '语言、知识、历史与学习辅助',
    color: '#5d75b7',
    icon: 'school_rounded',
    aliases: ['学习工具'],
  },
  {
    id: 'entertainment',
    title: '休闲娱乐',
    subtitle: '随机互动、趣味内容、游戏与休闲',
    color: '#c16b72',
    icon: 'sports_esports_rounded',
    aliases: ['娱乐工具', '趣味工具'],
  },
  {
    id: 'lookup',
    title: '查询计算',
    subtitle: '信息查询、计算器与数据查询',
    color: '#b27616',
    icon: 'calculate_rounded',
    aliases: ['查询工具', '资讯工具', '计算工具'],
  },
  {
    id: 'design',
    title: '设计创作',
    subtitle: '颜色、排版、灵感与创作辅助',
    color: '#b45a3c',
    icon: 'palette_rounded',
    aliases: ['设计工具', '创作工具', '创作灵感'],
  },
  {
    id: 'ai',
    title: 'AI智能',
    subtitle: '智能生成、识别与内容处理',
    color: '#5969b8',
    icon: 'auto_awesome_rounded',
    aliases: ['AI工具'],
  },
  {
    id: 'security',
    title: '安全加密',
    subtitle: '摘要、加密、密码与隐私工具',
    color: '#55706e',
    icon: 'shield_rounded',
    aliases: ['加密应用', '加密工具'],
  },
  {
    id: 'identity',
    title: '证件与办公',
    subtitle: '证件照、证件信息与办公辅助',
    color: '#4575a9',
    icon: 'badge_rounded',
    aliases: ['常用证件'],
  },
] as const satisfies readonly ToolCategoryDefinition[]

/** What a tool's row in the catalog can name. */
export type ToolCategoryTitle = (typeof definitions)[number]['title']

const definitionsByName = new Map<string, ToolCategoryDefinition>(
  definitions.flatMap((definition) => [definition.title, ...definition.aliases].map((name) => [name, definition])),
)

/** The category that a name belongs to; unknown names belong to "效率办公". */
export function resolve(name: string): ToolCategoryDefinition {
  return definitionsByName.get(name) ?? productivity
}

/** The categories that have tools, each with its tools in the order given. */
export function groupTools(tools: readonly ToolItem[]): ToolCategory[] {
  const groups = new Map<ToolCategoryDefinition, ToolItem[]>(definitions.map((definition) => [definition, []]))
  for (const tool of tools) groups.get(resolve(tool.category))?.push(tool)
  return [...groups]
    .filter(([, members]) => members.length > 0)
    .map(([{ title, color, icon }, members]) => ({ name: title, count: members.length, color, icon, tools: members }))
}
