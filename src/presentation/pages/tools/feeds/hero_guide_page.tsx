import MenuBookRounded from '@mui/icons-material/MenuBookRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Badge } from '@/presentation/widgets/basics/badge'
import { ExpandableCard } from '@/presentation/widgets/panels/expandable_card'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { HeroFrame } from './hero_frame'
import styles from './hero_guide_page.module.css'

export function HeroGuidePage({ tool }: ToolPageProps) {
  return (
    <HeroFrame tool={tool}>
      {(found) => (
        <ToolSectionPanel title="英雄一图流攻略" icon={MenuBookRounded} subtitle="展开英雄查看一图流攻略">
          {found.length === 0 && <EmptyResult text="没有符合条件的英雄" />}
          {found.map(({ id, name, role }) => (
            <ExpandableCard key={id} title={name} subtitle={role} leading={<Badge size={40}>{name[0]}</Badge>}>
              <GuidePicture id={id} name={name} />
            </ExpandableCard>
          ))}
        </ToolSectionPanel>
      )}
    </HeroFrame>
  )
}

function GuidePicture({ id, name }: { id: number; name: string }) {
  const [state, setState] = useState<'loading' | 'shown' | 'broken'>('loading')
  if (state === 'broken') return <EmptyResult text="攻略图暂时无法加载" />
  return (
    <>
      {state === 'loading' && <EmptyResult busy />}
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
