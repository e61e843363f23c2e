import { searchable } from '@/core/text'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { WebsiteItem } from '@/domain/entities/website_item'

/** What an entry can be found by. Made once, not at every key. */
const searchTexts = new WeakMap<object, string>()

function searchText(entry: object, texts: readonly string[]): string {
  let text = searchTexts.get(entry)
  if (text === undefined) {
    text = searchable(texts.join('\n'))
    searchTexts.set(entry, text)
  }
  return text
}

function toolText(tool: ToolItem): string {
  return searchText(tool, [tool.title, tool.description, tool.category, ...tool.keywords])
}

function memberTexts(center: ToolItem): string[] {
  return (mergedToolGroups[center.id] ?? []).flatMap((id) => {
    const member = ToolRegistry.findById(id)
    return member ? toolText(member) : []
  })
}

/**
 * The tools with the query in their title, description, category or one of their keywords, in the order given.
 * Words that only an unlisted member of a merged centre knows lead to that centre.
 */
export function searchTools(tools: readonly ToolItem[], query: string): readonly ToolItem[] {
  const wanted = searchable(query)
  const found = tools.filter((tool) => toolText(tool).includes(wanted))
  if (found.length > 0) return found
  return tools.filter((tool) => memberTexts(tool).some((text) => text.includes(wanted)))
}

/** The pairs of neighbouring characters and the Latin words of a phrase: 视频转gif has 视频, 频转 and gif. */
function piecesOf(phrase: string): ReadonlySet<string> {
  const found = searchable(phrase).matchAll(/(?=(\p{Script=Han}{2}))|[a-z\d]+/gu)
  return new Set(Array.from(found, ([word, pair]) => pair ?? word))
}

/**
 * For a phrase that no tool holds as it stands: those that share the most of it, best first.
 * The fewer tools know a piece, the more it says. One that many know, such as 查询, is not enough alone.
 */
export function similarTools(tools: readonly ToolItem[], phrase: string): readonly ToolItem[] {
  const entries = tools.map((tool) => ({ tool, text: [toolText(tool), ...memberTexts(tool)].join('\n'), score: 0 }))
  // The beginning of a long text says enough, and keeps every key quick.
  for (const piece of piecesOf(phrase.slice(0, 30))) {
    const sharing = entries.filter(({ text }) => text.includes(piece))
    const weight = Math.log2(tools.length / sharing.length)
    for (const entry of sharing) {
      const inTitle = entry.text.indexOf(piece) < entry.text.indexOf('\n')
      entry.score += inTitle ? 1.5 * weight : weight
    }
  }
  const best = Math.max(...entries.map(({ score }) => score))
  return entries
    .filter(({ score }) => score >= Math.max(5, best / 2))
    .sort((one, other) => other.score - one.score)
    .slice(0, 8)
    .map(({ tool }) => tool)
}

export function searchWebsites(websites: readonly WebsiteItem[], query: string): readonly WebsiteItem[] {
  const wanted = searchable(query)
  return websites.filter((website) =>
    searchText(website, [website.name, website.description, website.category]).includes(wanted),
  )
}
