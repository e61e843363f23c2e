import FindReplaceRounded from '@mui/icons-material/FindReplaceRounded'
import { useState } from 'react'
import { textService } from '@/platform/workers/text/text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './text_pages.module.css'

const switches = { useRegex: '使用正则表达式', caseSensitive: '区分大小写' }

export function TextReplaceToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const [options, setOptions] = useState({ search: '', replacement: '', useRegex: false, caseSensitive: true })
  const task = useToolTask<string>()
  const copy = useCopy(task, '替换结果已复制')
  const { result = '' } = task

  const replace = () => {
    const source = text.content
    return task.run(
      (signal) =>
        options.useRegex
          ? textService.runRegex('replace', [source, options], signal)
          : textService.run('replace', [source, options], signal),
      { done: (replaced) => (source.equals(replaced) ? nothing('没有找到匹配内容') : '替换完成') },
    )
  }

  const takeResultAsInput = () => {
    text.value = result
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="执行替换"
      primaryIcon={FindReplaceRounded}
      onPrimary={replace}
      secondaryLabel="结果转为输入"
      onSecondary={result ? takeResultAsInput : undefined}
    >
      <SoftPanel className={styles.settings}>
        <div className={styles.pair}>
          <ToolField label="查找" value={options.search} onChange={(search) => setOptions({ ...options, search })} />
          <ToolField
            label="替换为"
            value={options.replacement}
            onChange={(replacement) => setOptions({ ...options, replacement })}
          />
        </div>
        <OptionSwitches options={switches} value={options} onChange={setOptions} />
      </SoftPanel>
      <TextEditorPanel title="原始文本" hint="输入文本" input={text} />
      <ToolResultPanel title="替换结果" value={result} onCopy={copy} copyLabel="复制" />
    </ToolPageChrome>
  )
}
