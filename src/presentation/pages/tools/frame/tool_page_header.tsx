import type { ReactNode } from 'react'
import { ToolRatingController } from '@/application/tool_rating_controller'
import { useNotifier } from '@/core/change_notifier'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { RatingChip } from '@/presentation/widgets/tools/rating_chip'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIllustration } from '@/presentation/widgets/tools/tool_illustration'
import { ToolAppBarActions, ToolFavoriteButton, ToolMoreButton } from './tool_actions'
import styles from './tool_page_header.module.css'

interface ToolPageHeaderProps {
  tool: ToolItem
  /** A button of the page's own, before those that all have. */
  action?: ReactNode
}

/** The top of every tool page: back, title with the user's rating, favourite and "more". */
export function ToolPageHeader(props: ToolPageHeaderProps) {
  return props.tool.pageKind === 'premium' ? <PremiumHeader {...props} /> : <StandardHeader {...props} />
}

function StandardHeader({ tool, action }: ToolPageHeaderProps) {
  return (
    <header className={styles.standard} data-testid="standard-tool-header">
      <BackButton />
      <RatedToolTitle tool={tool} minFontSize={9.5} maxLines={1} />
      {action}
      <ToolAppBarActions tool={tool} />
    </header>
  )
}

function PremiumHeader({ tool, action }: ToolPageHeaderProps) {
  return (
    <header className={styles.premium} data-testid="premium-tool-header">
      <div className={styles.actions}>
        <BackButton />
        {action}
        <ToolFavoriteButton tool={tool} iconSize={20} />
        <ToolMoreButton tool={tool} premium />
      </div>
      <div className={styles.words}>
        <RatedToolTitle tool={tool} minFontSize={12.5} maxLines={2} />
        <p className={styles.description}>{descriptionOf(tool)}</p>
      </div>
      <PremiumToolVisual tool={tool} />
    </header>
  )
}

function RatedToolTitle({ tool, ...fit }: { tool: ToolItem; minFontSize: number; maxLines: number }) {
  const rating = useNotifier(ToolRatingController).ratingFor(tool.id)
  return (
    <div className={styles.rated}>
      <h1 className={styles.title}>
        <AutoFitText text={tool.title} {...fit} />
      </h1>
      <RatingChip rating={rating} testId={`tool-rating-label-${tool.id}`} />
    </div>
  )
}

function PremiumToolVisual({ tool }: { tool: ToolItem }) {
  return (
    <div className={styles.visual} data-testid="premium-tool-visual" style={{ color: tool.color }} aria-hidden>
      <ToolIllustration
        path={AppAssets.premiumToolIllustration(tool.id)}
        fallback={<ToolGlyph tool={tool} size={88} raised />}
      />
    </div>
  )
}
