import CategoryRounded from '@mui/icons-material/CategoryRounded'
import { symbols } from '@/data/reference/symbols'
import { filter } from '@/domain/services/text/symbol_catalog_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { type SymbolCatalog, SymbolCatalogPage } from './symbol_catalog_page'

const catalog: SymbolCatalog = {
  entries: symbols,
  filter,
  icon: CategoryRounded,
  compact: true,
  texts: {
    search: '查找特殊符号',
    searchHint: '名称、符号或 U+ 码位',
    list: '符号列表',
    listHint: '点击即复制',
    nothingFound: '没有匹配的特殊符号',
    selected: '符号信息',
    copy: '复制符号',
    choose: '选择一个符号',
  },
}

export function SymbolListPage({ tool }: ToolPageProps) {
  return <SymbolCatalogPage tool={tool} catalog={catalog} />
}
