import CollectionsRounded from '@mui/icons-material/CollectionsRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { type Hero, heroes, heroesAsOf } from '@/data/reference/heroes'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { HeroFrame } from './hero_frame'
import styles from './hero_gallery_page.module.css'

const firstShown = '亚瑟'

export function HeroGalleryPage({ tool }: ToolPageProps) {
  return <HeroFrame tool={tool}>{(found, copyLink) => <Gallery found={found} onCopy={copyLink} />}</HeroFrame>
}

function Gallery({ found, onCopy }: { found: readonly Hero[]; onCopy: (address: string) => Promise<boolean> }) {
  const [chosen, setChosen] = useState(firstShown)
  const hero = found.find(({ name }) => name === chosen) ?? found[0]
  return (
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
            {Array.from({ length: hero.skins }, (_, index) => skinAddress(hero.id, index + 1)).map((address, index) => (
              <li key={address}>
                <RemotePicture address={address} label={`${hero.name}皮肤 ${index + 1}`} />
                <IconButton aria-label={`复制第 ${index + 1} 张图片链接`} onClick={() => onCopy(address)}>
                  <LinkRounded />
                </IconButton>
              </li>
            ))}
          </ul>
          <h3>选择英雄</h3>
          <SegmentedChoice
            label="选择英雄"
            // By name: numbers would put them in another order.
            options={Object.fromEntries(found.map(({ name }) => [name, name]))}
            value={hero.name}
            onChange={setChosen}
            chips
          />
        </>
      ) : (
        <EmptyResult text="没有符合条件的英雄" />
      )}
    </ToolSectionPanel>
  )
}

function skinAddress(id: number, skin: number): string {
  return `${ServiceOrigins.heroPictures}/images/yxzj/img201606/skin/hero-info/${id}/${id}-bigskin-${skin}.jpg`
}
