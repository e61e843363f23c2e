import { memo } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import { AutoFitText } from '@/presentation/widgets/auto_fit_text'
import { ToolGlyph } from '@/presentation/widgets/tool_glyph'
import { openTool } from '../open_tool'
import styles from './tool_category_grid.module.css'

interface ToolCategoryGridProps {
  tools: readonly ToolItem[]
  /** Two columns of wide tiles, else three of high ones. */
  wideTiles: boolean
}

export function ToolCategoryGrid({ tools, wideTiles }: ToolCategoryGridProps) {
  return (
    <ul className={`${styles.grid} ${wideTiles ? styles.wide : styles.high}`}>
      {tools.map((tool) => (
        <ToolLibraryMiniTile key={tool.id} tool={tool} titleLines={wideTiles ? 1 : 2} />
      ))}
    </ul>
  )
}

interface ToolLibraryMiniTileProps {
  tool: ToolItem
  titleLines: 1 | 2
}

const ToolLibraryMiniTile = memo(function ToolLibraryMiniTile({ tool, titleLines }: ToolLibraryMiniTileProps) {
  const picture = AppAssets.toolIcons[tool.id]
  return (
    <li className={styles.place}>
      <button type="button" className={styles.tile} onClick={() => openTool(tool)}>
        {picture ? (
          <img src={picture} alt="" width={31} height={31} decoding="async" />
        ) : (
          <ToolGlyph icon={tool.icon} color={tool.color} size={31} />
        )}
        <span className={styles.title}>
          <AutoFitText text={tool.title} minFontSize={6.5} maxLines={titleLines} />
        </span>
        {tool.pageKind === 'premium' && (
          <span role="img" className={styles.badge} aria-label="精品工具">
            精品
          </span>
        )}
      </button>
    </li>
  )
})
