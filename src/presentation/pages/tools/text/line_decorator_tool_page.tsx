import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import { useState } from 'react'
import { textService } from '@/platform/workers/text/text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './text_pages.module.css'

const switches = { skipEmpty: '跳过空行', numbered: '自动添加连续行号' }

export function LineDecoratorToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const [options, setOptions] = useState({ prefix: '', suffix: '', skipEmpty: true, numbered: false })
  const task = useToolTask<string>()
  const copy = useCopy(task, '处理结果已复制')
  const { result = '' } = task

  const decorate = () => {
    if (text.length === 0) return task.say('请输入至少一行文本', 'error')
    if (!options.prefix && !options.suffix && !options.numbered) {
      return task.say('请输入前缀、后缀或开启行号', 'error')
    }
    return task.run((signal) => textService.run('decorateLines', [text.content, options], signal), {
      done: `已处理 ${text.lineCount} 行`,
    })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="应用到每一行"
      primaryIcon={FormatIndentIncreaseRounded}
      onPrimary={decorate}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <ToolSectionPanel title="行装饰设置">
        <div className={styles.pair}>
          <ToolField
            label="行前缀"
            placeholder="例如：["
            value={options.prefix}
            onChange={(prefix) => setOptions({ ...options, prefix })}
          />
          <ToolField
            label="行后缀"
            placeholder="例如：],"
            value={options.suffix}
            onChange={(suffix) => setOptions({ ...options, suffix })}
          />
        </div>
        <OptionSwitches options={switches} value={options} onChange={setOptions} />
      </ToolSectionPanel>
      <TextEditorPanel title="输入行" hint="输入文本" input={text} />
      <ToolResultPanel title="处理结果" value={result} onCopy={copy} />
    </ToolPageChrome>
  )
}
