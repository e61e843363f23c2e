import FilterAltOffRounded from '@mui/icons-material/FilterAltOffRounded'
import ListAltRounded from '@mui/icons-material/ListAltRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import { regexPresets } from '@/data/reference/regex_presets'
import { allCategories, categories, search } from '@/domain/services/formats/regex_collection_tools'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './regex_collection_page.module.css'

const everything = { category: allCategories, query: '' }
const categoryOptions = Object.fromEntries(categories(regexPresets).map((category) => [category, category]))

export function RegexCollectionPage({ tool }: ToolPageProps) {
  const [{ category, query }, setFilter] = useState(everything)
  const task = useToolTask<never>()
  const copy = useCopy(task, (copied) => {
    const preset = regexPresets.find(({ pattern }) => pattern === copied)
    return `${preset?.title}表达式已复制`
  })
  const found = search(regexPresets, category, query)

  const clear = () => {
    setFilter(everything)
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="清除筛选"
      primaryIcon={FilterAltOffRounded}
      onPrimary={clear}
    >
      <ToolSectionPanel
        title="查找表达式"
        icon={SearchRounded}
        subtitle="内置表达式仅校验格式，不能代替真实业务或数据存在性验证"
      >
        <ToolSearchField
          hint="搜索名称、说明或表达式"
          value={query}
          onChange={(query) => setFilter({ category, query })}
        />
        <SegmentedChoice
          label="分类"
          options={categoryOptions}
          value={category}
          onChange={(category) => setFilter({ category, query })}
          chips
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="表达式列表" icon={ListAltRounded} subtitle={`找到 ${found.length} 项`}>
        {found.length > 0 ? (
          <ul className={styles.presets}>
            {found.map(({ id, title, category, pattern, description, sample }) => (
              <li key={id}>
                <div className={styles.heading}>
                  <h3>{title}</h3>
                  <span>{category}</span>
                  <CopyButton label={`复制${title}`} onCopy={() => copy(pattern)} />
                </div>
                <code>{pattern}</code>
                <p>{description}</p>
                <p className={styles.sample}>示例：{sample}</p>
              </li>
            ))}
          </ul>
        ) : (
          <EmptyResult text="没有匹配的表达式" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
