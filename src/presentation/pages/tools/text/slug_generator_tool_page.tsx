import LinkRounded from '@mui/icons-material/LinkRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionSwitches } from '@/presentation/widgets/options_panel'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

const separators = { '-': '连字符 -', _: '下划线 _' }

export function SlugGeneratorToolPage({ tool }: ToolPageProps) {
  const [options, setOptions] = useState<{ separator: keyof typeof separators; lowerCase: boolean }>({
    separator: '-',
    lowerCase: true,
  })

  return (
    <FourthBatchTextPage
      tool={tool}
      resultTitle="Slug 结果"
      primaryLabel="生成 Slug"
      primaryIcon={LinkRounded}
      operate={(text) => operation('slugify', text, options)}
    >
      <SegmentedChoice
        label="分隔符"
        options={separators}
        value={options.separator}
        onChange={(separator) => setOptions({ ...options, separator })}
      />
      <OptionSwitches options={{ lowerCase: '转换为小写' }} value={options} onChange={setOptions} />
    </FourthBatchTextPage>
  )
}
