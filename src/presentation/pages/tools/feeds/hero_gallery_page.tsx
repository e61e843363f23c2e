import CollectionsRounded from '@mui/icons-material/CollectionsRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import SportsEsportsRounded from '@mui/icons-material/SportsEsportsRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { heroes, heroesAsOf } from '@/data/reference/heroes'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './hero_gallery_page.module.css'
import { useHeroes } from './use_heroes'

const firstShown = '166'

export function HeroGalleryPage({ tool }: ToolPageProps) {
  const task = useToolTask()
  const copy = useCopy(task, '图片链接已复制')
  const { found, panel, clear } = useHeroes()
  const [chosen, setChosen] = useState(firstShown)
  const hero = found.find(({ id }) => String(id) === chosen) ?? found[0]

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
      <ToolSectionPanel
        title="英雄皮肤图集"
        icon={CollectionsRounded}
        subtitle={`${found.length} / ${heroes.length} 位英雄 · 目录快照 ${heroesAsOf} · 图片按需加载`}
      >
        {hero ? (
          <>
            <h3>
              {hero.name} · {hero.role} · {hero.skins} 张
            </h3>
            <ul key={hero.id} className={styles.strip}>
              {Array.from({ length: hero.skins }, (_, index) => skinAddress(hero.id, index + 1)).map(
                (address, index) => (
                  <li key={address}>
                    <RemotePicture address={address} label={`${hero.name}皮肤 ${index + 1}`} />
                    <IconButton aria-label={`复制第 ${index + 1} 张图片链接`} onClick={() => copy(address)}>
                      <LinkRounded />
                    </IconButton>
                  </li>
                ),
              )}
            </ul>
            <h3>选择英雄</h3>
            <SegmentedChoice
              label="选择英雄"
              options={Object.fromEntries(found.map(({ id, name }) => [id, name]))}
              value={String(hero.id)}
              onChange={setChosen}
              chips
            />
          </>
        ) : (
          <EmptyResult text="没有符合条件的英雄" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function skinAddress(id: number, skin: number): string {
  return `${ServiceOrigins.heroPictures}/images/yxzj/img201606/skin/hero-info/${id}/${id}-bigskin-${skin}.jpg`
}
