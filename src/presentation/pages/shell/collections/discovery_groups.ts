import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import RocketLaunchRounded from '@mui/icons-material/RocketLaunchRounded'
import SpaRounded from '@mui/icons-material/SpaRounded'
import type { ToolItem } from '@/domain/entities/tool_item'

/** The three groups that the home page leads into. */
export type DiscoveryGroup = 'creative' | 'productivity' | 'life'

/** A tool may belong to several groups or to none. */
export const discoveryGroups: Readonly<
  Record<DiscoveryGroup, { label: string; icon: typeof SpaRounded; includes(tool: ToolItem): boolean }>
> = {
  creative: {
    label: '创作灵感',
    icon: AutoAwesomeRounded,
    includes: ({ category, title }) => /图|文本/.test(category) || /生成|创作/.test(title),
  },
  productivity: {
    label: '效率办公',
    icon: RocketLaunchRounded,
    includes: ({ category }) => /开发|办公|文件|编码/.test(category),
  },
  life: {
    label: '生活助手',
    icon: SpaRounded,
    includes: ({ category }) => /生活|查询|计算|单位/.test(category),
  },
}
