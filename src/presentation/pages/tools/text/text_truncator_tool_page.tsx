import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/options_panel'
import { ToolField } from '@/presentation/widgets/tool_field'
import { ToolSlider } from '@/presentation/widgets/tool_slider'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

export function TextTruncatorToolPage({ tool }: ToolPageProps) {
  const [options, setOptions] = useState({ maxLength: 80, ellipsis: '', keepWords: true })

  return (
    <FourthBatchTextPage
      tool={tool}
      controlsTitle="截取规则"
      primaryLabel="应用截取"
      primaryIcon={ContentCutRounded}
      operate={(text) => operation('truncate', text, { ...options, ellipsis: options.ellipsis || '...' })}
      onClear={() => setOptions({ ...options, ellipsis: '' })}
    >
      <ToolSlider
        label="最大长度"
        min={10}
        max={500}
        step={10}
        value={options.maxLength}
        onChange={(maxLength) => setOptions({ ...options, maxLength })}
        valueText={`${options.maxLength} 字`}
      />
      <ToolField
        label="省略符"
        placeholder="..."
        value={options.ellipsis}
        onChange={(ellipsis) => setOptions({ ...options, ellipsis })}
      />
      <OptionSwitches options={{ keepWords: '尽量保留完整单词' }} value={options} onChange={setOptions} />
    </FourthBatchTextPage>
  )
}
