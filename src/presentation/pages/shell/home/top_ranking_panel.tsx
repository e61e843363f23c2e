import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { LatePicture } from '@/presentation/widgets/basics/late_picture'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIllustration } from '@/presentation/widgets/tools/tool_illustration'
import styles from './top_ranking_panel.module.css'

interface TopRankingPanelProps {
  /** The first place first; only four are shown. */
  tools: readonly ToolItem[]
  onOpen: (tool: ToolItem) => void
  onRotate: () => void
}

export function TopRankingPanel({ tools, onOpen, onRotate }: TopRankingPanelProps) {
  const [first, ...others] = tools.slice(0, 4)
  return (
    <>
      <div className={styles.heading}>
        <h2>Top榜单</h2>
        <button type="button" data-testid="home_top_rotate" onClick={onRotate}>
          换一换{'  '}⟳
        </button>
      </div>
      <div className={styles.body}>
        <TopSpotlightCard tool={first} onTap={first && (() => onOpen(first))} />
        <div className={styles.others}>
          {others.map((tool, index) => (
            <TopSideCard key={tool.id} tool={tool} rank={index + 2} onTap={() => onOpen(tool)} />
          ))}
        </div>
      </div>
    </>
  )
}

function TopSpotlightCard({ tool, onTap }: { tool: ToolItem | undefined; onTap: (() => void) | undefined }) {
  return (
    <button type="button" className={styles.spotlight} disabled={!onTap} onClick={onTap}>
      <ToolIllustration
        path={tool?.pageKind === 'premium' ? AppAssets.premiumToolIllustration(tool.id) : undefined}
        className={styles.drawing}
        as={LatePicture}
        fallback={<LatePicture src="assets/illustrations/top_video_extract_audio.avif" className={styles.cover} />}
      />
      <span className={styles.spotlightTitle}>
        <RankBadge rank={1} />
        <AutoFitText text={tool?.title ?? '精品工具'} minFontSize={9} maxLines={2} />
      </span>
      <span className={styles.spotlightText}>{tool ? descriptionOf(tool) : '精选实用功能，点击立即使用'}</span>
      <span className={styles.action}>立即使用</span>
    </button>
  )
}

function TopSideCard({ tool, rank, onTap }: { tool: ToolItem; rank: number; onTap: () => void }) {
  return (
    <button type="button" className={styles.side} onClick={onTap}>
      <RankBadge rank={rank} />
      <span className={styles.sideText}>
        <AutoFitText text={tool.title} minFontSize={9} maxLines={2} className={styles.sideTitle} />
        <span className={styles.sideDescription}>{descriptionOf(tool)}</span>
      </span>
      <ToolGlyph tool={tool} size={34} raised />
    </button>
  )
}

function RankBadge({ rank }: { rank: number }) {
  return <span className={`${styles.rank} ${rank === 1 ? styles.first : ''}`}>{rank}</span>
}
