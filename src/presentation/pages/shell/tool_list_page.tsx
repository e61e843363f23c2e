import { useDeferredValue, useMemo, useState } from 'react'
import { ports } from '@/core/ports'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolItem } from '@/domain/entities/tool_item'
import { ToolListTile } from '@/presentation/widgets/tool_list_tile'
import styles from './tool_list_page.module.css'

const searchable = (tool: ToolItem) => [tool.title, tool.description, ...tool.keywords].join('\n').toLowerCase()

/** Every offered tool by category, with a search over titles, descriptions and keywords. */
export function ToolListPage() {
  const [query, setQuery] = useState('')
  const wanted = useDeferredValue(query.trim().toLowerCase())
  const tools = useMemo(() => ToolRegistry.visible().map((tool) => ({ tool, text: searchable(tool) })), [])
  const groups = useMemo(
    () => ToolCategoryRegistry.groupTools(tools.filter(({ text }) => text.includes(wanted)).map(({ tool }) => tool)),
    [tools, wanted],
  )

  return (
    <main className={styles.page}>
      <input
        type="search"
        className={styles.search}
        aria-label="搜索工具"
        placeholder="搜索工具"
        value={query}
        onChange={(event) => setQuery(event.target.value)}
      />
      {groups.length === 0 && <p className={styles.empty}>没有找到相关工具</p>}
      {groups.map((group) => (
        <section key={group.name}>
          <h2 className={styles.title}>{group.name}</h2>
          {group.tools.map((tool) => (
            <div key={tool.id} className={styles.tool}>
              <ToolListTile tool={tool} onTap={() => ports.openRoute(tool.route)} />
            </div>
          ))}
        </section>
      ))}
    </main>
  )
}
