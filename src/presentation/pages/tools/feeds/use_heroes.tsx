import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import { trim } from '@/core/text'
import { heroes, heroRoles } from '@/data/reference/heroes'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'

const everyone = '全部'
const roles = Object.fromEntries([everyone, ...heroRoles].map((role) => [role, role]))

/** The heroes that the panel's name and role leave. */
export function useHeroes() {
  const [name, setName] = useState('')
  const [role, setRole] = useState(everyone)
  const found = heroes.filter((hero) => hero.name.includes(trim(name)) && (role === everyone || hero.role === role))
  const panel = (
    <ToolSectionPanel title="选择英雄" icon={SearchRounded} subtitle="英雄目录为内置快照">
      <ToolSearchField hint="例如：亚瑟" value={name} onChange={setName} />
      <SegmentedChoice label="英雄定位" options={roles} value={role} onChange={setRole} chips />
    </ToolSectionPanel>
  )
  return { found, panel, clear: () => setName('') }
}
