import type { CSSProperties } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import styles from './tool_glyph.module.css'
import { ToolIcon } from './tool_icon'

interface ToolGlyphProps {
  tool: ToolItem
  size: number
  raised?: boolean
}

/** The tool's icon, the same wherever it stands: its drawn one, or a white sign on a square of its colour. */
export function ToolGlyph({ tool, size, raised = false }: ToolGlyphProps) {
  const path = AppAssets.toolIcons[tool.id]
  if (path) return <AssetGlyph path={path} size={size} />
  const style = { '--glyph': tool.color, '--size': `${size}px` } as CSSProperties
  return (
    <span className={`${styles.glyph} ${raised ? styles.raised : ''}`} style={style} aria-hidden="true">
      <ToolIcon name={tool.icon} size={size * 0.48} />
    </span>
  )
}

/** A drawn icon: its picture fills the rounded square to the edges. */
export function AssetGlyph({ path, size }: { path: string; size: number }) {
  return (
    <span className={styles.asset} style={{ '--size': `${size}px` } as CSSProperties} aria-hidden="true">
      <img src={path} alt="" decoding="async" />
    </span>
  )
}
