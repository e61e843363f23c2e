import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import InfoRounded from '@mui/icons-material/InfoRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useDeferredValue, useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import {
  allCategories,
  codePoints,
  type SymbolEntry,
  type SymbolFilter,
} from '@/domain/services/text/symbol_catalog_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import styles from './symbol_catalog_page.module.css'
import { SymbolTile } from './symbol_tile'

export interface SymbolCatalog {
  readonly entries: readonly SymbolEntry[]
  readonly filter: SymbolFilter
  readonly icon: IconSource
  /** Puts the categories beside the search instead of below it. */
  readonly compact?: boolean
  readonly texts: Readonly<
    Record<'search' | 'searchHint' | 'list' | 'listHint' | 'nothingFound' | 'selected' | 'copy' | 'choose', string>
  >
}

/** Characters to look up and to copy with one tap. */
export function SymbolCatalogPage({ tool, catalog }: ToolPageProps & { catalog: SymbolCatalog }) {
  const { entries, filter, texts, compact = false } = catalog
  const [search, setSearch] = useKeptState('search', { category: allCategories, query: '' })
  const [selected, setSelected] = useState<SymbolEntry>()
  const task = useToolTask<never>()
  // Typing goes on while hundreds of tiles are drawn.
  const asked = useDeferredValue(search)
  const found = filter(entries, asked.category, asked.query)
  const categories = [allCategories, ...new Set(entries.map(({ category }) => category))]

  const change = (changed: typeof search) => {
    setSearch(changed)
    if (selected && !filter(entries, changed.category, changed.query).includes(selected)) setSelected(undefined)
    task.clear()
  }

  const copy = async (entry: SymbolEntry) => {
    if (!(await copyWithLoginGate(entry.symbol))) return false
    setSelected(entry)
    task.say(`${entry.symbol} ${entry.name} 已复制`)
    return true
  }

  const clear = () => {
    setSearch({ category: allCategories, query: '' })
    setSelected(undefined)
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel={selected ? `复制 ${selected.symbol}` : texts.choose}
      primaryIcon={ContentCopyRounded}
      primaryEnabled={selected !== undefined}
      onPrimary={() => selected && copy(selected)}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title={texts.search} icon={SearchRounded}>
        <div className={compact ? styles.compactSearch : styles.search}>
          <ToolSearchField
            hint={texts.searchHint}
            value={search.query}
            onChange={(query) => change({ ...search, query })}
          />
          <ToolSelect
            label="分类"
            hideLabel={compact}
            options={Object.fromEntries(categories.map((category) => [category, category]))}
            value={search.category}
            onChange={(category) => change({ ...search, category })}
          />
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel title={texts.list} icon={catalog.icon} subtitle={`找到 ${found.length} 项，${texts.listHint}`}>
        {found.length > 0 ? (
          <div className={styles.grid}>
            {found.map((entry) => (
              <SymbolTile key={entry.symbol} entry={entry} selected={entry === selected} onTap={copy} />
            ))}
          </div>
        ) : (
          <p className={styles.nothingFound}>{texts.nothingFound}</p>
        )}
      </ToolSectionPanel>
      {selected && (
        <ToolSectionPanel title={texts.selected} icon={InfoRounded}>
          <div className={styles.selected}>
            <span className={styles.large}>{selected.symbol}</span>
            <div>
              <p className={styles.name}>{selected.name}</p>
              <p className={styles.details}>
                {selected.category} · {codePoints(selected)}
              </p>
            </div>
            <CopyButton label={texts.copy} onCopy={() => copy(selected)} />
          </div>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
