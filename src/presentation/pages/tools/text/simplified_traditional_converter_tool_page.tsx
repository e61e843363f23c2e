import CompareArrowsRounded from '@mui/icons-material/CompareArrowsRounded'
import { FormatError } from '@/core/errors'
import { chineseTables } from '@/data/reference/chinese_tables'
import type * as ChineseConversionTools from '@/domain/services/text/chinese_conversion_tools'
import { chineseConversionService } from '@/platform/workers/text/chinese_conversion_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ConfirmedTextUtilityPage } from './confirmed_text_utility_page'

const directions = { simplifiedToTraditional: '简体 → 繁体', traditionalToSimplified: '繁体 → 简体' }

export function SimplifiedTraditionalConverterToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [direction, setDirection] = useKeptState<ChineseConversionTools.ChineseScriptDirection>(
    'direction',
    'simplifiedToTraditional',
  )
  const task = useToolTask<string>()

  const convert = (to = direction) =>
    task.run(
      (signal) => {
        if (text.isBlank) throw new FormatError('请先输入需要转换的文字')
        return chineseConversionService.run('convert', [text.content, chineseTables[to]], signal)
      },
      { onError: 'clear' },
    )

  const switchDirection = (to: ChineseConversionTools.ChineseScriptDirection) => {
    setDirection(to)
    if (task.result || task.busy) convert(to)
  }

  return (
    <ConfirmedTextUtilityPage
      tool={tool}
      text={text}
      task={task}
      hint="输入简体或繁体文字，可整段粘贴"
      resultTitle="转换结果"
      primaryLabel="开始转换"
      onPrimary={() => convert()}
    >
      <ToolSectionPanel
        title="转换方向"
        icon={CompareArrowsRounded}
        subtitle="按 OpenCC 常用字词库转换，词组优先于单字，其他字符原样保留"
      >
        <SegmentedChoice label="转换方向" options={directions} value={direction} onChange={switchDirection} />
      </ToolSectionPanel>
    </ConfirmedTextUtilityPage>
  )
}
