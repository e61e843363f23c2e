import SpellcheckRounded from '@mui/icons-material/SpellcheckRounded'
import { useState } from 'react'
import type * as DeveloperTextTools from '@/domain/services/text/developer_text_tools'
import { developerTextService } from '@/platform/workers/text/developer_text_worker'
import { useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const styles: Readonly<Record<DeveloperTextTools.EnglishTextStyle, string>> = {
  uppercase: 'UPPERCASE',
  lowercase: 'lowercase',
  title: 'Title Case',
  sentence: 'Sentence case',
  invert: 'sWAP cASE',
}

export function EnglishTextToolPage({ tool }: ToolPageProps) {
  const text = useTextInput()
  const [style, setStyle] = useState<DeveloperTextTools.EnglishTextStyle>('title')
  const task = useToolTask<string>()
  const copy = useCopy(task, '转换结果已复制')
  const { result = '' } = task

  const convert = () => {
    if (text.length === 0) return task.say('请输入英文文本', 'error')
    const source = text.content
    return task.run((signal) => developerTextService.run('convertEnglish', [source, style], signal), {
      done: (converted) => (source.equals(converted) ? nothing('文本已经是目标格式') : '英文格式转换完成'),
    })
  }

  const chooseStyle = (chosen: typeof style) => {
    setStyle(chosen)
    task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换英文格式"
      primaryIcon={SpellcheckRounded}
      onPrimary={convert}
      secondaryLabel="复制结果"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <ToolSectionPanel title="转换模式">
        <SegmentedChoice label="转换模式" options={styles} value={style} onChange={chooseStyle} chips />
      </ToolSectionPanel>
      <TextEditorPanel title="英文文本" hint="The quick brown fox jumps over the lazy dog." input={text} />
      <ToolResultPanel title="转换结果" value={result} onCopy={copy} copyLabel="复制" />
    </ToolPageChrome>
  )
}
