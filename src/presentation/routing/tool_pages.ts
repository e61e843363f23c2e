import type { ComponentType } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'

export interface ToolPageProps {
  readonly tool: ToolItem
}

export type ToolPage = ComponentType<ToolPageProps>

/** One family's pages: tool id → the code that brings its page. */
export type ToolPages = Readonly<Record<string, () => Promise<ToolPage>>>
