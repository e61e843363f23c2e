import { memo } from 'react'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './favorite_card.module.css'

interface FavoriteCardProps {
  tool: ToolItem
  onTap: (tool: ToolItem) => void
  /** Draws a star that takes the tool out of the favourites. */
  onRemove?: (tool: ToolItem) => void
  /** Draws a mark: the card is there to be chosen. */
  selected?: boolean
}

/** A favourite in a grid of two columns. */
export const FavoriteCard = memo(function FavoriteCard(props: FavoriteCardProps) {
  const { tool, onTap, onRemove, selected } = props
  return (
    <li className={styles.cell}>
      <SoftPanel className={styles.card} padding={10} shadowed={false}>
        <div className={styles.heading}>
          <ToolGlyph tool={tool} size={32} />
          <button type="button" className={styles.title} aria-pressed={selected} onClick={() => onTap(tool)}>
            <AutoFitText text={tool.title} minFontSize={9} maxLines={2} />
          </button>
        </div>
        <p className={styles.description}>{descriptionOf(tool)}</p>
        {selected !== undefined && (
          <span className={styles.mark} data-chosen={selected}>
            {selected && <ToolIcon name="check_rounded" size={16} />}
          </span>
        )}
        {onRemove && (
          <button
            type="button"
            className={styles.remove}
            aria-label={`取消收藏 ${tool.title}`}
            title="取消收藏"
            data-testid={`favorite-remove-${tool.id}`}
            // The second tap of two quick ones would meet the card that has moved up.
            onClick={({ detail }) => detail < 2 && onRemove(tool)}
          >
            <ToolIcon name="star_rounded" size={20} />
          </button>
        )}
      </SoftPanel>
    </li>
  )
})
