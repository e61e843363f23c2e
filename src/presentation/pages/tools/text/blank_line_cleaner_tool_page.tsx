import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/options_panel'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

const blankLines = { remove: '删除空行', keep: '保留空行' }
const switches = { trim: '清理行首尾空格', collapseSpaces: '合并连续空格' }

export function BlankLineCleanerToolPage({ tool }: ToolPageProps) {
  const [options, setOptions] = useState({ removeEmpty: true, trim: true, collapseSpaces: false })

  return (
    <FourthBatchTextPage
      tool={tool}
      primaryLabel="应用处理"
      primaryIcon={CleaningServicesRounded}
      operate={(text) => operation('cleanWhitespace', text, options)}
    >
      <SegmentedChoice
        label="空行"
        options={blankLines}
        value={options.removeEmpty ? 'remove' : 'keep'}
        onChange={(chosen) => setOptions({ ...options, removeEmpty: chosen === 'remove' })}
      />
      <OptionSwitches options={switches} value={options} onChange={setOptions} />
    </FourthBatchTextPage>
  )
}
