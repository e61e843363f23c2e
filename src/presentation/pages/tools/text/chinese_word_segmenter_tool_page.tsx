import { FormatError } from '@/core/errors'
import { textService } from '@/platform/workers/text/text_worker'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ConfirmedTextUtilityPage } from './confirmed_text_utility_page'

export function ChineseWordSegmenterToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const task = useToolTask<string>()
  const segment = () =>
    task.run(
      (signal) => {
        if (text.isBlank) throw new FormatError('请输入需要处理的文字')
        return textService.run('segmentPhrases', [text.content], signal)
      },
      { onError: 'clear' },
    )

  return <ConfirmedTextUtilityPage tool={tool} text={text} task={task} primaryLabel="开始处理" onPrimary={segment} />
}
