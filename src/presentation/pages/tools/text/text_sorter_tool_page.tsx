import SortByAlphaRounded from '@mui/icons-material/SortByAlphaRounded'
import { useState } from 'react'
import type { SortOptions } from '@/domain/services/text/fourth_batch_text_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/options_panel'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

const modes = { ascending: '升序', descending: '降序', numeric: '数字', length: '长度' }
const switches = { ignoreCase: '忽略英文大小写', removeBlank: '移除空行' }

export function TextSorterToolPage({ tool }: ToolPageProps) {
  const [options, setOptions] = useState<SortOptions>({ mode: 'ascending', ignoreCase: true, removeBlank: false })

  return (
    <FourthBatchTextPage
      tool={tool}
      primaryLabel="开始排序"
      primaryIcon={SortByAlphaRounded}
      operate={(text) => operation('sortLines', text, options)}
    >
      <SegmentedChoice
        label="处理方式"
        options={modes}
        value={options.mode}
        onChange={(mode) => setOptions({ ...options, mode })}
      />
      <OptionSwitches options={switches} value={options} onChange={setOptions} />
    </FourthBatchTextPage>
  )
}
