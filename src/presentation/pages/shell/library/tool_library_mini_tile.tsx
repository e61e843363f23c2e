import { memo } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { openTool } from '../open_tool'
import styles from './tool_library_mini_tile.module.css'

interface ToolLibraryMiniTileProps {
  tool: ToolItem
  /** Icon and title beside each other, else below each other. */
  wide: boolean
}

export const ToolLibraryMiniTile = memo(function ToolLibraryMiniTile({ tool, wide }: ToolLibraryMiniTileProps) {
  return (
    <button
      type="button"
      className={`${styles.tile} ${wide ? styles.wide : styles.high}`}
      onClick={() => openTool(tool)}
    >
      <ToolGlyph tool={tool} size={31} />
      <span className={styles.title}>
        <AutoFitText text={tool.title} minFontSize={8} maxLines={2} />
      </span>
      {tool.pageKind === 'premium' && (
        <span role="img" className={styles.badge} aria-label="精品工具">
          精品
        </span>
      )}
    </button>
  )
})
