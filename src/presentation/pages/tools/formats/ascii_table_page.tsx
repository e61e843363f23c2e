import CopyAllRounded from '@mui/icons-material/CopyAllRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import TableChartRounded from '@mui/icons-material/TableChartRounded'
import { useState } from 'react'
import { copyText, search, toCsv } from '@/domain/services/formats/ascii_table_tools'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyRow } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './ascii_table_page.module.css'

export function AsciiTablePage({ tool }: ToolPageProps) {
  const [query, setQuery] = useState('')
  const task = useToolTask<never>()
  const shown = search(query)
  const copyCsv = useCopy(task, `已复制 ${shown.length} 行 CSV`)
  const copyRow = useCopy(task, (row) => `${row.split('\t')[2]} 的 ASCII 信息已复制`)

  const find = (text: string) => {
    setQuery(text)
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="复制当前 CSV"
      primaryIcon={CopyAllRounded}
      primaryEnabled={shown.length > 0}
      onPrimary={() => copyCsv(toCsv(shown))}
      secondaryLabel="清空"
      onSecondary={() => find('')}
    >
      <ToolSectionPanel title="查找 ASCII" icon={SearchRounded} subtitle="支持十进制、0x 十六进制、字符和说明">
        <ToolSearchField hint="例如：65、0x41、A、换行" value={query} onChange={find} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="ASCII 对照表"
        icon={TableChartRounded}
        subtitle={`共 ${shown.length} 项，点击行尾图标复制单项`}
      >
        {shown.length > 0 ? (
          <div className={styles.table}>
            <div className={styles.header} aria-hidden="true">
              <span>DEC</span>
              <span>HEX</span>
              <span>字符</span>
              <span>说明</span>
            </div>
            <ul>
              {shown.map((entry) => (
                <li key={entry.decimal}>
                  <CopyRow label={`复制 ${entry.character}`} onCopy={() => copyRow(copyText(entry))}>
                    <span className={styles.cells}>
                      <span>{entry.decimal}</span>
                      <code>{entry.hex}</code>
                      <code className={styles.character}>{entry.character}</code>
                      <span className={styles.description}>{entry.description}</span>
                    </span>
                  </CopyRow>
                </li>
              ))}
            </ul>
          </div>
        ) : (
          <EmptyResult text="没有匹配的 ASCII 字符" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
