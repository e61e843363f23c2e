import type { ReactNode } from 'react'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { Navigator } from './navigator'
import { ToolPageLoader } from './tool_page_loader'

/** The page of a named address, or nothing when no page has that name. */
export function pageOf(name: string): ReactNode | undefined {
  const tool = ToolRegistry.findByRoute(name)
  return tool && <ToolPageLoader tool={tool} />
}

/** Opens a named page on top and ends when it closes. */
export async function openRoute(navigator: Navigator, name: string): Promise<unknown> {
  const page = pageOf(name)
  if (!page) throw new Error(`没有这个页面：${name}`)
  return navigator.push(page, name)
}
