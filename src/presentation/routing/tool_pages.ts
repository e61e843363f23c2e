import type { ComponentType } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'

export interface ToolPageProps {
  readonly tool: ToolItem
}

export type ToolPage = ComponentType<ToolPageProps>

/** One family's pages: tool id → the code that brings its page. */
export type ToolPages = Readonly<Record<string, () => Promise<ToolPage>>>

/** A page that shows what the user keeps: it opens with it. */
export async function whenLoaded(page: ToolPage, stored: { readonly loaded: Promise<void> }): Promise<ToolPage> {
  await stored.loaded
  return page
}
