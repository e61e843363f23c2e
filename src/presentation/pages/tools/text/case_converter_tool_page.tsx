import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import { useState } from 'react'
import type { CaseStyle } from '@/domain/services/text/fourth_batch_text_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

const styles = { uppercase: '大写', lowercase: '小写', title: '标题', sentence: '句首', swap: '反转' }

export function CaseConverterToolPage({ tool }: ToolPageProps) {
  const [style, setStyle] = useState<CaseStyle>('uppercase')

  return (
    <FourthBatchTextPage
      tool={tool}
      primaryLabel="应用处理"
      primaryIcon={TextFieldsRounded}
      operate={(text) => operation('convertCase', text, style)}
    >
      <SegmentedChoice label="处理方式" options={styles} value={style} onChange={setStyle} />
    </FourthBatchTextPage>
  )
}
