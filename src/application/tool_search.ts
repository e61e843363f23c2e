import { searchable } from '@/core/text'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'

/** What an entry can be found by. Made once, not at every key. */
const searchTexts = new WeakMap<object, string>()

function holds(entry: object, texts: readonly string[], query: string): boolean {
  let text = searchTexts.get(entry)
  if (text === undefined) {
    text = searchable(texts.join('\n'))
    searchTexts.set(entry, text)
  }
  return text.includes(query)
}

function toolHolds(tool: ToolItem, query: string): boolean {
  return holds(tool, [tool.title, tool.description, tool.category, ...tool.keywords], query)
}

function memberHolds(center: ToolItem, query: string): boolean {
  return (mergedToolGroups[center.id] ?? []).some((id) => {
    const member = ToolRegistry.findById(id)
    return member !== undefined && toolHolds(member, query)
  })
}

/**
 * The tools with the query in their title, description, category or one of their keywords, in the order given.
 * Words that only an unlisted member of a merged centre knows lead to that centre.
 */
export function searchTools(tools: readonly ToolItem[], query: string): readonly ToolItem[] {
  const wanted = searchable(query)
  const found = tools.filter((tool) => toolHolds(tool, wanted))
  return found.length > 0 ? found : tools.filter((tool) => memberHolds(tool, wanted))
}

export function searchWebsites(websites: readonly WebsiteItem[], query: string): readonly WebsiteItem[] {
  const wanted = searchable(query)
  return websites.filter((website) => holds(website, [website.name, website.description, website.category], wanted))
}
