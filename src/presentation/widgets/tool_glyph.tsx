import type { CSSProperties } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'
import { AppAssets } from '@/presentation/design_system/app_assets'
import { Icon, type IconSource } from './icon'
import styles from './tool_glyph.module.css'

interface ToolGlyphProps {
  icon: IconSource
  color: string
  size: number
  raised?: boolean
}

/** A white icon on its rounded square of colour. */
export function ToolGlyph({ icon, color, size, raised = false }: ToolGlyphProps) {
  const style = { '--glyph': color, '--size': `${size}px` } as CSSProperties
  return (
    <span className={`${styles.glyph} ${raised ? styles.raised : ''}`} style={style} aria-hidden="true">
      <Icon icon={icon} size={size * 0.48} />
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

interface ToolPictureProps {
  tool: ToolItem
  size: number
  raised?: boolean
}

/** The tool's drawn icon when it has one, else its glyph. */
export function ToolPicture({ tool, size, raised }: ToolPictureProps) {
  const path = AppAssets.toolIcons[tool.id]
  if (path) return <AssetGlyph path={path} size={size} />
  return <ToolGlyph icon={tool.icon} color={tool.color} size={size} raised={raised} />
}
