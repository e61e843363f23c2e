import { type CSSProperties, memo, useMemo } from 'react'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import type { ToolCategory, ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './tool_categories.module.css'
import { ToolLibraryMiniTile } from './tool_library_mini_tile'

interface ToolCategoriesProps {
  tools: readonly ToolItem[]
  /** What was searched for; then all categories are open. */
  query: string
  /** Two columns of wide tiles, else three of high ones. */
  wideTiles: boolean
  expanded: ReadonlySet<string>
  onToggle: (category: string) => void
}

/** The tools in their categories, which open and close. What everybody needs comes first. */
export const ToolCategories = memo(function ToolCategories(props: ToolCategoriesProps) {
  const { tools, query, wideTiles, expanded, onToggle } = props
  const columns = wideTiles ? 2 : 3
  const lines = useMemo(() => {
    const categories = ToolCategoryRegistry.groupTools(tools)
    const isDaily = ({ name }: ToolCategory) => name === '生活实用'
    return [...categories.filter(isDaily), ...categories.filter((category) => !isDaily(category))].flatMap(
      (category) => {
        const isExpanded = query !== '' || expanded.has(category.name)
        return [{ category, isExpanded }, ...(isExpanded ? linesOf(category.tools, columns) : [])]
      },
    )
  }, [tools, query, columns, expanded])

  return (
    <GrowingList items={lines} subject={query} step={5}>
      {(line) =>
        'category' in line ? (
          <li className={styles.category}>
            <ToolCategoryHeader {...line} onTap={onToggle} />
          </li>
        ) : (
          <li className={wideTiles ? styles.two : styles.three}>
            {line.tools.map((tool, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: another search fills the same tiles, which is quicker
              <ToolLibraryMiniTile key={column} tool={tool} wide={wideTiles} />
            ))}
          </li>
        )
      }
    </GrowingList>
  )
})

function linesOf(tools: readonly ToolItem[], columns: number): { tools: readonly ToolItem[] }[] {
  return Array.from({ length: Math.ceil(tools.length / columns) }, (_, line) => ({
    tools: tools.slice(line * columns, (line + 1) * columns),
  }))
}

interface ToolCategoryHeaderProps {
  category: ToolCategory
  isExpanded: boolean
  onTap: (category: string) => void
}

function ToolCategoryHeader({ category, isExpanded, onTap }: ToolCategoryHeaderProps) {
  const { name, count, icon, color } = category
  return (
    <h2 style={{ '--category': color } as CSSProperties}>
      <button type="button" className={styles.header} aria-expanded={isExpanded} onClick={() => onTap(name)}>
        <SoftIconBox icon={icon} color={color} size={isExpanded ? 42 : 40} />
        <span className={styles.name}>
          <AutoFitText text={name} minFontSize={9} />
        </span>
        <span className={styles.count}>{count}</span>
        <span className={styles.arrow}>
          <ToolIcon name="expand_more_rounded" />
        </span>
      </button>
    </h2>
  )
}
