import { searchable } from '@/core/text'
import { everydayWords } from '@/data/catalog/everyday_words'
import { mergedToolGroups } from '@/data/catalog/merged_tool_groups'
import { toolKeywords } from '@/data/catalog/tool_keywords'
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
  return searchText(tool, [tool.title, tool.description, tool.category, ...(toolKeywords[tool.id] ?? [])])
}

function membersOf(center: ToolItem): ToolItem[] {
  return (mergedToolGroups[center.id] ?? []).flatMap((id) => ToolRegistry.findById(id) ?? [])
}

/**
 * The tools with the query in their title, description, category or one of their keywords, in the order given.
 * Words that only an unlisted member of a merged centre knows lead to that centre.
 */
export function searchTools(tools: readonly ToolItem[], query: string): readonly ToolItem[] {
  const wanted = searchable(query)
  const found = tools.filter((tool) => toolText(tool).includes(wanted))
  if (found.length > 0) return found
  return tools.filter((tool) => membersOf(tool).some((member) => toolText(member).includes(wanted)))
}

/** Characters that questions are made of, whatever they are about. */
const filler = /[的了我你他把吗呢吧啊么什啥怎哪这那个是几]/

/** What a phrase must share with a tool at least: a rare word of its own, or several that others know too. */
const enough = 6

const saidFor = Object.entries(everydayWords).map(([word, said]) => [word, said.split(' ')] as const)

/** The pairs of neighbouring characters and the Latin words of a phrase: 视频转gif has 视频, 频转 and gif. */
function piecesOf(phrase: string): ReadonlySet<string> {
  const found = phrase.matchAll(/(?=(\p{Script=Han}{2}))|[a-z\d]+/gu)
  return new Set(Array.from(found, ([word, pair]) => pair ?? word).filter((piece) => !filler.test(piece)))
}

/** What tools call by another name than the phrase: 照片太大 means 图片 and 压缩. */
function meantBy(phrase: string): string[] {
  return saidFor.flatMap(([word, said]) => (said.some((words) => phrase.includes(words)) ? word : []))
}

interface Entry {
  readonly tool: ToolItem
  /** Its title first, then its keywords. */
  readonly names: readonly string[]
  readonly text: string
}

/** What each tool of a list can be asked for. Made with the first phrase, not at every key. */
const entryLists = new WeakMap<readonly ToolItem[], readonly Entry[]>()

function entriesOf(tools: readonly ToolItem[]): readonly Entry[] {
  const known = entryLists.get(tools)
  if (known) return known
  const entries = tools.map((tool): Entry => {
    const texts = [tool, ...membersOf(tool)].map(toolText)
    const names = texts.flatMap((text) => text.split('\n').filter((_, line) => line !== 1 && line !== 2))
    return { tool, names, text: texts.join('\n') }
  })
  entryLists.set(tools, entries)
  return entries
}

/**
 * For a phrase that no tool holds as it stands: those that share the most of it, best first. A tool's own word that stands
 * whole in the phrase says most; single characters only tell apart what was found by more.
 * The fewer tools know a piece, the more it says. One that many know, such as 查询, is not enough alone.
 */
export function similarTools(tools: readonly ToolItem[], phrase: string): readonly ToolItem[] {
  const entries = entriesOf(tools)
  const scores = new Map<Entry, number>()
  const having = (piece: string) => entries.filter(({ text }) => text.includes(piece))
  const count = (sharing: readonly Entry[], share: (entry: Entry) => number) => {
    const weight = Math.log2(tools.length / sharing.length)
    for (const entry of sharing) scores.set(entry, (scores.get(entry) ?? 0) + weight * share(entry))
  }
  // The beginning of a long text says enough, and keeps every key quick.
  const asked = searchable(phrase.slice(0, 30))
  const isSaid = (name: string) => name.length > 1 && asked.includes(name)
  const said = new Set(entries.flatMap(({ names }) => names.filter(isSaid)))
  for (const word of said) count(having(word), ({ names }) => (names.includes(word) ? 1 : 0))
  for (const piece of piecesOf(asked)) count(having(piece), ({ names }) => (names[0]?.includes(piece) ? 0.9 : 0.6))
  for (const word of meantBy(asked)) count(having(word), () => 1)

  const found = new Set([...scores].flatMap(([entry, score]) => (score >= enough ? entry : [])))
  for (const character of asked.replace(/\P{Script=Han}/gu, '')) {
    if (filler.test(character)) continue
    const sharing = entries.filter(({ names }) => names.some((name) => name.includes(character)))
    count(sharing, () => 0.4)
  }

  const ranked = [...found].map((entry) => ({ entry, score: scores.get(entry) ?? 0 }))
  const best = Math.max(...ranked.map(({ score }) => score))
  return ranked
    .filter(({ score }) => score >= best / 2)
    .sort((one, other) => other.score - one.score)
    .slice(0, 8)
    .map(({ entry }) => entry.tool)
}

export function searchWebsites(websites: readonly WebsiteItem[], query: string): readonly WebsiteItem[] {
  const wanted = searchable(query)
  return websites.filter((website) =>
    searchText(website, [website.name, website.description, website.category]).includes(wanted),
  )
}
