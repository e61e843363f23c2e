import LayersClearRounded from '@mui/icons-material/LayersClearRounded'
import { useState } from 'react'
import { developerTextService } from '@/platform/workers/text/developer_text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const sampleNames = 'span, div'
const modes = { all: '移除全部标签', named: '移除指定标签' }

export function HtmlTagRemoverToolPage({ tool }: ToolPageProps) {
  const html = useTextInput()
  const [mode, setMode] = useState<keyof typeof modes>('all')
  const [names, setNames] = useState(sampleNames)
  const task = useToolTask<string>()
  const copy = useCopy(task, '处理结果已复制')
  const { result = '' } = task

  const remove = () => {
    if (html.length === 0) return task.say('请输入 HTML 内容', 'error')
    const source = html.content
    const chosen = mode === 'all' ? undefined : names.split(/[,，\s]+/)
    return task.run((signal) => developerTextService.run('removeHtmlTags', [source, chosen], signal), {
      done: (text) => (source.equals(text) ? nothing('没有找到符合条件的标签') : 'HTML 标签已移除'),
    })
  }

  const chooseMode = (chosen: typeof mode) => {
    setMode(chosen)
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="移除标签"
      primaryIcon={LayersClearRounded}
      onPrimary={remove}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <SegmentedChoice label="移除范围" options={modes} value={mode} onChange={chooseMode} />
      {mode === 'named' && (
        <SoftPanel>
          <ToolField
            label="标签名称"
            placeholder="div, span, p"
            autoCapitalize="none"
            spellCheck={false}
            sample={sampleNames}
            value={names}
            onChange={setNames}
          />
        </SoftPanel>
      )}
      <TextEditorPanel title="HTML 输入" hint="<p>Hello <strong>Tessel</strong></p>" input={html} monospace />
      <ToolResultPanel title="处理结果" value={result} onCopy={copy} copyLabel="复制" monospace={mode === 'named'} />
    </ToolPageChrome>
  )
}
