import { memo, type ReactNode } from 'react'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { RatingChip } from './rating_chip'
import { ToolGlyph } from './tool_glyph'
import { ToolIcon } from './tool_icon'
import styles from './tool_list_tile.module.css'

interface ToolListTileProps {
  tool: ToolItem
  /** Gets the tool, so that a list passes one function to all its rows and only changed rows are drawn again. */
  onTap: (tool: ToolItem) => void
  descriptionLines?: 1 | 2
  glyphSize?: number
  radius?: number
  bordered?: boolean
  raised?: boolean
  padding?: number | string
  /** In the place of the arrow; it may hold a button of its own. */
  trailing?: ReactNode
}

/** One tool in a list: its icon, title, rating and description. */
export const ToolListTile = memo(function ToolListTile(props: ToolListTileProps) {
  const { tool, onTap, descriptionLines = 1, glyphSize = 42, radius, trailing } = props
  const { bordered = true, raised = false, padding = 12 } = props
  return (
    <SoftPanel className={styles.tile} padding={padding} radius={radius} bordered={bordered} shadowed={raised}>
      <ToolGlyph tool={tool} size={glyphSize} raised={raised} />
      <div className={styles.text}>
        <div className={styles.heading}>
          <button type="button" className={styles.title} onClick={() => onTap(tool)}>
            <AutoFitText text={tool.title} minFontSize={7} maxLines={2} />
          </button>
          <RatingChip rating={tool.rating} />
        </div>
        <p className={descriptionLines === 2 ? styles.twoLines : styles.oneLine}>{descriptionOf(tool)}</p>
      </div>
      <div className={styles.trailing}>{trailing ?? <ToolIcon name="chevron_right_rounded" size={20} />}</div>
    </SoftPanel>
  )
})
