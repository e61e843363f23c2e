import EmojiEmotionsRounded from '@mui/icons-material/EmojiEmotionsRounded'
import { allEmoji } from '@/data/reference/all_emoji'
import { emoji } from '@/data/reference/emoji'
import { allCategories, entriesIn, search } from '@/domain/services/text/symbol_catalog_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type SymbolCatalog, SymbolCatalogPage } from './symbol_catalog_page'

const catalog: SymbolCatalog = {
  entries: [...emoji, ...entriesIn(allEmoji)],
  // Nearly two thousand are looked for by name or category. Who only opens the page gets the most usual ones.
  filter: (entries, category, query) =>
    search(category === allCategories && query.trim() === '' ? emoji : entries, category, query),
  icon: EmojiEmotionsRounded,
  texts: {
    search: '查找 Emoji',
    searchHint: '搜索名称、用途或 Unicode 码位',
    list: 'Emoji 列表',
    listHint: '点击字符即可复制。分类和搜索里有更多',
    nothingFound: '没有匹配的 Emoji',
    selected: '当前选择',
    copy: '复制 Emoji',
    choose: '选择一个 Emoji',
  },
}

export function EmojiListPage({ tool }: ToolPageProps) {
  return <SymbolCatalogPage tool={tool} catalog={catalog} />
}
