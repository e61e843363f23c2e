import { type CSSProperties, memo, useMemo } from 'react'
import * as ToolCategoryRegistry from '@/data/catalog/tool_category_registry'
import type { ToolCategory, ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/auto_fit_text'
import { ToolIcon } from '@/presentation/widgets/tool_icon'
import { SoftIconBox } from '../soft_icon_box'
import styles from './tool_categories.module.css'
import { ToolCategoryGrid } from './tool_category_grid'

interface ToolCategoriesProps {
  tools: readonly ToolItem[]
  /** Two columns of wide tiles, else three of high ones. */
  wideTiles: boolean
  expanded: ReadonlySet<string> | 'all'
  onToggle: (category: string) => void
}

/** The tools in their categories, which open and close. What everybody needs comes first. */
export const ToolCategories = memo(function ToolCategories(props: ToolCategoriesProps) {
  const { tools, wideTiles, expanded, onToggle } = props
  const categories = useMemo(() => {
    const groups = ToolCategoryRegistry.groupTools(tools)
    const isDaily = ({ name }: ToolCategory) => name === '生活实用'
    return [...groups.filter(isDaily), ...groups.filter((group) => !isDaily(group))]
  }, [tools])

  return categories.map((category) => {
    const isExpanded = expanded === 'all' || expanded.has(category.name)
    return (
      <section key={category.name} style={{ '--category': category.color } as CSSProperties}>
        <ToolCategoryHeader category={category} expanded={isExpanded} onTap={() => onToggle(category.name)} />
        {isExpanded && <ToolCategoryGrid tools={category.tools} wideTiles={wideTiles} />}
      </section>
    )
  })
})

interface ToolCategoryHeaderProps {
  category: ToolCategory
  expanded: boolean
  onTap: () => void
}

function ToolCategoryHeader({ category, expanded, onTap }: ToolCategoryHeaderProps) {
  const { name, count, icon, color } = category
  return (
    <h2>
      <button type="button" className={styles.header} aria-expanded={expanded} onClick={onTap}>
        <SoftIconBox icon={icon} color={color} size={expanded ? 42 : 40} />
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
