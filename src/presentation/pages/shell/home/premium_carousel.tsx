import { useEffect, useRef, useState } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import { ToolIllustration } from '@/presentation/widgets/tools/tool_illustration'
import { openTool } from '../open_tool'
import { Phrases } from '../phrases'
import { advanceByItself } from './advance_by_itself'
import styles from './premium_carousel.module.css'

/** Recommended tools, one card at a time. They pass by themselves while somebody looks and nobody touches. */
export function PremiumCarousel({ tools }: { tools: readonly ToolItem[] }) {
  const track = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(0)

  useEffect(() => {
    if (track.current && tools.length > 1) return advanceByItself(track.current)
  }, [tools.length])

  if (tools.length === 0) return null
  return (
    <section className={styles.carousel} aria-label="精品工具">
      <div
        ref={track}
        className={styles.track}
        onScroll={({ currentTarget }) => setCurrent(Math.round(currentTarget.scrollLeft / currentTarget.clientWidth))}
      >
        {tools.map((tool) => (
          <PremiumCard key={tool.id} tool={tool} />
        ))}
      </div>
      <div className={styles.dots} aria-hidden="true">
        {tools.map((tool, index) => (
          <i key={tool.id} className={index === current ? styles.current : undefined} />
        ))}
      </div>
    </section>
  )
}

function PremiumCard({ tool }: { tool: ToolItem }) {
  return (
    <div className={styles.page}>
      <button
        type="button"
        className={styles.card}
        data-testid={`home-premium-${tool.id}`}
        onClick={() => openTool(tool)}
      >
        <span className={styles.text}>
          <span className={styles.badge}>精品工具</span>
          <span className={styles.title}>
            <AutoFitText text={tool.title} minFontSize={10} />
          </span>
          <span className={styles.description}>
            <Phrases text={tool.description} />
          </span>
          <span className={styles.action}>
            立即使用
            <ToolIcon name="arrow_forward_rounded" size={14} />
          </span>
        </span>
        <span className={styles.picture}>
          <ToolIllustration
            path={AppAssets.premiumToolIllustration(tool.id)}
            fallback={<ToolGlyph tool={tool} size={88} />}
          />
        </span>
      </button>
    </div>
  )
}
