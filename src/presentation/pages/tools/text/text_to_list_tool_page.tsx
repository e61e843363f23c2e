import FormatListBulletedRounded from '@mui/icons-material/FormatListBulletedRounded'
import { useState } from 'react'
import type * as TextTools from '@/domain/services/text/text_tools'
import { textService } from '@/platform/workers/text/text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const styles = { bullets: '项目符号', numbered: '编号', comma: '逗号', json: 'JSON' }
const switches = { trim: '清理项目首尾空格', ignoreEmpty: '忽略空项目' }

export function TextToListToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const [options, setOptions] = useState<TextTools.ListOptions>({ style: 'bullets', trim: true, ignoreEmpty: true })
  const task = useToolTask<string>()
  const copy = useCopy(task, '列表已复制')
  const { result = '' } = task

  const convert = () => {
    if (text.length === 0) return task.say('请输入逐行文本', 'error')
    return task.run((signal) => textService.run('toList', [text.content, options], signal), {
      done: '列表转换完成',
    })
  }

  const chooseStyle = (style: TextTools.TextListStyle) => {
    setOptions({ ...options, style })
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换为列表"
      primaryIcon={FormatListBulletedRounded}
      onPrimary={convert}
      secondaryLabel="复制列表"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <SegmentedChoice label="列表样式" options={styles} value={options.style} onChange={chooseStyle} />
      <TextEditorPanel title="逐行项目" hint="每行输入一个项目" input={text} />
      <OptionsPanel options={switches} value={options} onChange={setOptions} />
      <ToolResultPanel title="列表结果" value={result} onCopy={copy} monospace={options.style === 'json'} />
    </ToolPageChrome>
  )
}
