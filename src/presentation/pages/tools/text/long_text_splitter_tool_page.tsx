import { FormatError } from '@/core/errors'
import { plainNumber } from '@/core/number_text'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ConfirmedTextUtilityPage } from './confirmed_text_utility_page'

export function LongTextSplitterToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [maximum, setMaximum] = useKeptState('maximum', '500')
  const task = useToolTask<string>()

  const split = () =>
    task.run(
      (signal) => {
        if (text.length === 0) throw new FormatError('请输入需要处理的文字')
        // "1,000字"
        const typed = Number(plainNumber(maximum.replace(/个?字符?\s*$/, '')))
        const length = Number.isInteger(typed) ? typed : 500
        return textService.run('splitLongText', [text.content, length], signal)
      },
      { onError: 'clear' },
    )

  return (
    <ConfirmedTextUtilityPage
      tool={tool}
      text={text}
      task={task}
      settings={<ToolField label="每段最大字数" inputMode="numeric" value={maximum} onChange={setMaximum} />}
      primaryLabel="开始处理"
      onPrimary={split}
    />
  )
}
