import { ports } from '@/core/ports'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { ToolPageChrome } from './tool_page_chrome'
import styles from './workbench_page.module.css'

interface WorkbenchPageProps extends ToolPageProps {
  title: string
  about: string
  /** In the order shown; those of tools that are switched off are left out. */
  cards: readonly (readonly [toolId: string, icon: IconSource, title: string, subtitle: string])[]
  /** The main button and the tool that it opens. */
  start: readonly [label: string, icon: IconSource, toolId: string]
}

const open = (toolId: string) => {
  const tool = ToolRegistry.findById(toolId)
  return tool && ports.openRoute(tool.route)
}

/** One entry of the catalog that leads to some tools for one kind of file. */
export function WorkbenchPage({ tool, title, about, cards, start }: WorkbenchPageProps) {
  const [label, icon, first] = start
  return (
    <ToolPageChrome tool={tool} primaryLabel={label} primaryIcon={icon} onPrimary={() => open(first)}>
      <div className={styles.words}>
        <h2>{title}</h2>
        <p>{about}</p>
      </div>
      <div className={styles.cards}>
        {cards
          .filter(([id]) => ToolRegistry.findById(id))
          .map(([id, icon, title, subtitle]) => (
            <button key={id} type="button" className={styles.card} onClick={() => open(id)}>
              <Icon icon={icon} size={30} />
              <strong>{title}</strong>
              <span>{subtitle}</span>
            </button>
          ))}
      </div>
    </ToolPageChrome>
  )
}
