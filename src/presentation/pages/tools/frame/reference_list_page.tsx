import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import CopyAllRounded from '@mui/icons-material/CopyAllRounded'
import FilterAltOffRounded from '@mui/icons-material/FilterAltOffRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import type { AnyReferenceList } from './reference_list'
import { ReferenceTable } from './reference_table'
import { ToolPageChrome } from './tool_page_chrome'

/** The page of every tool that is a table to look things up in. */
export function ReferenceListPage(props: ToolPageProps & { lists: Readonly<Record<string, AnyReferenceList>> }) {
  const { tool, lists } = props
  const list = lists[tool.id]
  if (!list) throw new Error(`no list for the tool ${tool.id}`)
  const [query, setQuery] = useState('')
  const [copied, setCopied] = useState<unknown>()
  const task = useToolTask<never>()
  const rows = list.find(query)
  const copyCsv = useCopy(task, `已复制 ${rows.length} 行 CSV`)

  const find = (text: string) => {
    setQuery(text)
    setCopied(undefined)
    task.clear()
  }

  const copy = async (row: unknown) => {
    const { text, done } = list.copy(row)
    if (!(await copyWithLoginGate(text))) return false
    setCopied(row)
    task.say(done)
    return true
  }

  const mainButton = () => {
    const { main } = list
    if (main === 'clear') {
      return {
        primaryLabel: '清除筛选',
        primaryIcon: FilterAltOffRounded,
        primaryEnabled: query !== '',
        onPrimary: () => find(''),
      }
    }
    const others = { secondaryLabel: '清空', onSecondary: () => find('') }
    if ('toCsv' in main) {
      return {
        primaryLabel: '复制当前 CSV',
        primaryIcon: CopyAllRounded,
        primaryEnabled: rows.length > 0,
        onPrimary: () => copyCsv(main.toCsv(rows)),
        ...others,
      }
    }
    return {
      primaryLabel: copied === undefined ? main.choose : `复制 ${list.copy(copied).name}`,
      primaryIcon: ContentCopyRounded,
      primaryEnabled: copied !== undefined,
      onPrimary: () => copy(copied),
      ...others,
    }
  }

  return (
    <ToolPageChrome tool={tool} task={task} briefNotice {...mainButton()}>
      <ToolSectionPanel title={list.search.title} icon={SearchRounded} subtitle={list.search.subtitle}>
        <ToolSearchField hint={list.search.hint} value={query} onChange={find} />
      </ToolSectionPanel>
      <ToolSectionPanel title={list.title} icon={list.icon} subtitle={list.subtitle(rows.length)}>
        {rows.length > 0 ? (
          // With the key, other rows are shown from their first one.
          <ReferenceTable key={query} list={list} rows={rows} copied={copied} onCopy={copy} />
        ) : (
          <EmptyResult text={list.nothingFound} />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
