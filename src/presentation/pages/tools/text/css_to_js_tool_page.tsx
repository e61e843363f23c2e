import CodeRounded from '@mui/icons-material/CodeRounded'
import { useState } from 'react'
import type * as DeveloperTextTools from '@/domain/services/text/developer_text_tools'
import { developerTextService } from '@/platform/workers/text/developer_text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const styles: Readonly<Record<DeveloperTextTools.CssOutputStyle, string>> = {
  domJavaScript: 'DOM style',
  reactObject: 'React 对象',
}
const sample = '.card {\n  background-color: #fff;\n  border-radius: 8px;\n}'

export function CssToJsToolPage({ tool }: ToolPageProps) {
  const css = useTextInput()
  const [style, setStyle] = useState<DeveloperTextTools.CssOutputStyle>('domJavaScript')
  const task = useToolTask<string>()
  const copy = useCopy(task, '代码已复制')
  const { result = '' } = task

  const convert = () =>
    task.run((signal) => developerTextService.run('cssToJavaScript', [css.content, style], signal), {
      done: 'CSS 属性转换完成',
    })

  const chooseStyle = (chosen: typeof style) => {
    setStyle(chosen)
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换 CSS"
      primaryIcon={CodeRounded}
      onPrimary={convert}
      secondaryLabel="复制代码"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <SegmentedChoice label="代码形式" options={styles} value={style} onChange={chooseStyle} />
      <TextEditorPanel title="CSS 声明" hint={sample} input={css} monospace />
      <ToolResultPanel title="JavaScript 代码" value={result} onCopy={copy} copyLabel="复制" monospace />
    </ToolPageChrome>
  )
}
