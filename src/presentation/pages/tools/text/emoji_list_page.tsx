import EmojiEmotionsRounded from '@mui/icons-material/EmojiEmotionsRounded'
import { emoji } from '@/data/reference/emoji'
import { search } from '@/domain/services/text/symbol_catalog_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type SymbolCatalog, SymbolCatalogPage } from './symbol_catalog_page'

const catalog: SymbolCatalog = {
  entries: emoji,
  filter: search,
  icon: EmojiEmotionsRounded,
  texts: {
    search: '查找 Emoji',
    searchHint: '搜索名称、用途或 Unicode 码位',
    list: 'Emoji 列表',
    listHint: '点击字符即可复制',
    nothingFound: '没有匹配的 Emoji',
    selected: '当前选择',
    copy: '复制 Emoji',
    choose: '选择一个 Emoji',
  },
}

export function EmojiListPage({ tool }: ToolPageProps) {
  return <SymbolCatalogPage tool={tool} catalog={catalog} />
}
