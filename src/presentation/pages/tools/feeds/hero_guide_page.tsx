import MenuBookRounded from '@mui/icons-material/MenuBookRounded'
import SportsEsportsRounded from '@mui/icons-material/SportsEsportsRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { ExpandableCard } from '@/presentation/widgets/panels/expandable_card'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './hero_guide_page.module.css'
import { useHeroes } from './use_heroes'

export function HeroGuidePage({ tool }: ToolPageProps) {
  const task = useToolTask()
  const { found, panel, clear } = useHeroes()
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="筛选英雄"
      primaryIcon={SportsEsportsRounded}
      onPrimary={() => task.say(`找到 ${found.length} 位英雄`, 'plain')}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      {panel}
      <ToolSectionPanel title="英雄一图流攻略" icon={MenuBookRounded} subtitle="展开英雄查看一图流攻略">
        {found.length === 0 && <EmptyResult text="没有符合条件的英雄" />}
        {found.map(({ id, name, role }) => (
          <ExpandableCard
            key={id}
            title={name}
            subtitle={role}
            leading={<span className={styles.badge}>{name[0]}</span>}
          >
            <GuidePicture id={id} name={name} />
          </ExpandableCard>
        ))}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function GuidePicture({ id, name }: { id: number; name: string }) {
  const [state, setState] = useState<'loading' | 'shown' | 'broken'>('loading')
  if (state === 'broken') return <EmptyResult text="攻略图暂时无法加载" />
  return (
    <>
      {state === 'loading' && <EmptyResult icon={<Spinner size={32} />} text="正在加载…" />}
      <img
        className={styles.guide}
        src={`${ServiceOrigins.heroPictures}/images/yxzj/m/m201706/images/heropicdetail/${id}.jpg`}
        alt={`${name}的攻略`}
        onLoad={() => setState('shown')}
        onError={() => setState('broken')}
      />
    </>
  )
}
