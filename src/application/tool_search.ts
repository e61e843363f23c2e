import { holds, type SearchText, searchText } from '@/core/search_text'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import { toolKeywords } from '@/data/catalog/tool_keywords'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'

/** What an entry can be found by. Made once, not at every key. */
const searchTexts = new WeakMap<object, SearchText>()

function textOf(entry: object, texts: readonly string[]): SearchText {
  const text = searchTexts.get(entry) ?? searchText(texts.join('\n'))
  searchTexts.set(entry, text)
  return text
}

/** Its title, description and category, and then its keywords, one a line. */
export function toolText(tool: ToolItem): SearchText {
  return textOf(tool, [tool.title, descriptionOf(tool), tool.category, ...(toolKeywords[tool.id] ?? [])])
}

export function membersOf(center: ToolItem): ToolItem[] {
  return (mergedToolGroups[center.id] ?? []).flatMap((id) => ToolRegistry.findById(id) ?? [])
}

/**
 * The tools with the query in their title, description, category or one of their keywords: first those whose title begins
 * with it, then those that have it in the title, each in the order given.
 * Words that only an unlisted member of a merged centre knows lead to that centre.
 */
export function searchTools(tools: readonly ToolItem[], query: string): readonly ToolItem[] {
  const wanted = searchText(query).text
  const found = tools.filter((tool) => holds(toolText(tool), wanted))
  if (found.length === 0) {
    return tools.filter((tool) => membersOf(tool).some((member) => holds(toolText(member), wanted)))
  }
  const place = (tool: ToolItem) => {
    const [title = ''] = toolText(tool).text.split('\n', 1)
    return title.startsWith(wanted) ? 0 : title.includes(wanted) ? 1 : 2
  }
  return wanted ? found.toSorted((one, other) => place(one) - place(other)) : found
}

export function searchWebsites(websites: readonly WebsiteItem[], query: string): readonly WebsiteItem[] {
  const wanted = searchText(query).text
  return websites.filter((website) =>
    holds(textOf(website, [website.name, website.description, website.category]), wanted),
  )
}
