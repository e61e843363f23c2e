import { useEffect, useRef, useState } from 'react'
import { recommendedTools } from '@/data/catalog/recommended_tools'
import type { ToolItem } from '@/domain/entities/tool_item'
import { whenAtRest } from '@/platform/when_idle'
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
  /** The last card whose picture is asked for: the next one's, once the page has come to rest. */
  const [reached, setReached] = useState(0)

  useEffect(() => {
    if (track.current && tools.length > 1) return advanceByItself(track.current)
  }, [tools.length])

  useEffect(() => whenAtRest(() => setReached((reached) => Math.max(reached, 1))), [])

  const follow = ({ scrollLeft, clientWidth }: HTMLElement) => {
    const current = Math.round(scrollLeft / clientWidth)
    setCurrent(current)
    if (scrollLeft > 0) setReached((reached) => Math.max(reached, current + 1))
  }

  if (tools.length === 0) return null
  return (
    <section className={styles.carousel} aria-label="精品工具">
      <div ref={track} className={styles.track} onScroll={({ currentTarget }) => follow(currentTarget)}>
        {tools.map((tool, index) => (
          <PremiumCard key={tool.id} tool={tool} isReached={index <= reached} />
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

function PremiumCard({ tool, isReached }: { tool: ToolItem; isReached: boolean }) {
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
            <Phrases text={recommendedTools[tool.id] ?? ''} />
          </span>
          <span className={styles.action}>
            立即使用
            <ToolIcon name="arrow_forward_rounded" size={14} />
          </span>
        </span>
        <span className={styles.picture}>
          {isReached && (
            <ToolIllustration
              path={AppAssets.premiumToolIllustration(tool.id)}
              fallback={<ToolGlyph tool={tool} size={88} />}
            />
          )}
        </span>
      </button>
    </div>
  )
}
