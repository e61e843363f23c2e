import { useDeferredValue, useMemo, useState } from 'react'
import { HomeState } from '@/application/home_state'
import { useNotifier } from '@/core/change_notifier'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import { ToolListTile } from '@/presentation/widgets/tool_list_tile'
import { openTool } from './open_tool'
import { PageFrame } from './page_frame'
import styles from './tool_library_tab.module.css'

/** Every offered tool by category, with a search over titles, descriptions and keywords. */
export function ToolLibraryTab() {
  const { tools } = useNotifier(HomeState)
  const [query, setQuery] = useState('')
  const wanted = useDeferredValue(query.trim().toLowerCase())
  const groups = useMemo(() => {
    const found = tools.filter((tool) =>
      [tool.title, tool.description, ...tool.keywords].some((text) => text.toLowerCase().includes(wanted)),
    )
    return ToolCategoryRegistry.groupTools(found)
  }, [tools, wanted])

  return (
    <PageFrame>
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
              <ToolListTile tool={tool} onTap={openTool} />
            </div>
          ))}
        </section>
      ))}
    </PageFrame>
  )
}
