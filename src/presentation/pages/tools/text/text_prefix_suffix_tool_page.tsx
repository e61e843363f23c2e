import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/options_panel'
import { ToolField } from '@/presentation/widgets/tool_field'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'
import styles from './text_pages.module.css'

export function TextPrefixSuffixToolPage({ tool }: ToolPageProps) {
  const [options, setOptions] = useState({ prefix: '', suffix: '', skipBlank: true })

  return (
    <FourthBatchTextPage
      tool={tool}
      controlsTitle="行装饰设置"
      primaryLabel="应用处理"
      primaryIcon={FormatIndentIncreaseRounded}
      operate={(text) => operation('decorateLines', text, options)}
      onClear={() => setOptions({ ...options, prefix: '', suffix: '' })}
    >
      <div className={styles.pair}>
        <ToolField label="前缀" value={options.prefix} onChange={(prefix) => setOptions({ ...options, prefix })} />
        <ToolField label="后缀" value={options.suffix} onChange={(suffix) => setOptions({ ...options, suffix })} />
      </div>
      <OptionSwitches options={{ skipBlank: '跳过空行' }} value={options} onChange={setOptions} />
    </FourthBatchTextPage>
  )
}
