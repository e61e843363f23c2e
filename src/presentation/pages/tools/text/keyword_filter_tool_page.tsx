import FilterAltRounded from '@mui/icons-material/FilterAltRounded'
import { useState } from 'react'
import { countLines } from '@/core/text'
import { textService } from '@/platform/workers/text/text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './text_pages.module.css'

const matches = { keep: '保留匹配行', drop: '排除匹配行' }
const switches = { requireAll: '必须包含全部关键词', caseSensitive: '区分大小写' }

export function KeywordFilterToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const keywords = useTextInput()
  const [options, setOptions] = useState({ keepMatches: true, requireAll: false, caseSensitive: false })
  const task = useToolTask<string>()
  const copy = useCopy(task, '筛选结果已复制')
  const { result = '' } = task

  const filter = () => {
    const rules = { ...options, keywords: keywords.value.split(/[,，\n]/) }
    return task.run((signal) => textService.run('filterLinesByKeywords', [text.content, rules], signal), {
      done: (kept) => (kept ? `筛选完成，保留 ${countLines(kept)} 行` : nothing('筛选完成，保留 0 行')),
    })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="筛选文本行"
      primaryIcon={FilterAltRounded}
      onPrimary={filter}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <ToolSectionPanel title="筛选规则">
        <div>
          <p className={styles.fieldName}>关键词</p>
          <ToolTextArea label="关键词" hint="使用逗号或换行分隔" input={keywords} minLines={2} maxLines={4} />
        </div>
        <SegmentedChoice
          label="匹配行"
          options={matches}
          value={options.keepMatches ? 'keep' : 'drop'}
          onChange={(choice) => setOptions({ ...options, keepMatches: choice === 'keep' })}
        />
        <OptionSwitches options={switches} value={options} onChange={setOptions} />
      </ToolSectionPanel>
      <TextEditorPanel title="待筛选文本" hint="每行作为一个筛选项目" input={text} />
      <ToolResultPanel title="筛选结果" value={result} onCopy={copy} />
    </ToolPageChrome>
  )
}
