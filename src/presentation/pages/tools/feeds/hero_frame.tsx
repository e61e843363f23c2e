import SearchRounded from '@mui/icons-material/SearchRounded'
import SportsEsportsRounded from '@mui/icons-material/SportsEsportsRounded'
import { type ReactNode, useState } from 'react'
import { trim } from '@/core/text'
import { type Hero, heroes, heroRoles } from '@/data/reference/heroes'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'

interface HeroFrameProps extends ToolPageProps {
  /** Draws the heroes that the name and the role leave. */
  children: (found: readonly Hero[], copyLink: (address: string) => Promise<boolean>) => ReactNode
}

const everyone = '全部'
const roles = Object.fromEntries([everyone, ...heroRoles].map((role) => [role, role]))

/** The page of a tool that shows heroes from the built-in table. */
export function HeroFrame({ tool, children }: HeroFrameProps) {
  const task = useToolTask()
  const copyLink = useCopy(task, '图片链接已复制')
  const [name, setName] = useKeptState('name', '')
  const [role, setRole] = useState(everyone)
  const found = heroes.filter((hero) => hero.name.includes(trim(name)) && (role === everyone || hero.role === role))
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="筛选英雄"
      primaryIcon={SportsEsportsRounded}
      onPrimary={() => task.say(`找到 ${found.length} 位英雄`, 'plain')}
      secondaryLabel="清空"
      onSecondary={() => {
        setName('')
        task.clear()
      }}
    >
      <ToolSectionPanel title="选择英雄" icon={SearchRounded} subtitle="英雄目录为内置快照">
        <ToolSearchField hint="例如：亚瑟" value={name} onChange={setName} />
        <SegmentedChoice label="英雄定位" options={roles} value={role} onChange={setRole} chips />
      </ToolSectionPanel>
      {children(found, copyLink)}
    </ToolPageChrome>
  )
}
