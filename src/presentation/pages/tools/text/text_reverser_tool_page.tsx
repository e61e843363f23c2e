import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import { useState } from 'react'
import type { TextReverseMode } from '@/domain/services/text/fourth_batch_text_tools'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'

const modes = { characters: '全部字符', lineCharacters: '逐行字符', lineOrder: '行顺序' }

export function TextReverserToolPage({ tool }: ToolPageProps) {
  const [mode, setMode] = useState<TextReverseMode>('characters')

  return (
    <FourthBatchTextPage
      tool={tool}
      primaryLabel="应用处理"
      primaryIcon={SwapVertRounded}
      operate={(text) => operation('reverse', text, mode)}
    >
      <SegmentedChoice label="处理方式" options={modes} value={mode} onChange={setMode} />
    </FourthBatchTextPage>
  )
}
