import ShuffleRounded from '@mui/icons-material/ShuffleRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'
import { SeedField, seedOf } from './seed_field'

export function TextShufflerToolPage({ tool }: ToolPageProps) {
  const [seed, setSeed] = useState('')

  return (
    <FourthBatchTextPage
      tool={tool}
      primaryLabel="随机打乱"
      primaryIcon={ShuffleRounded}
      operate={(text) => operation('shuffleLines', text, seedOf(seed))}
      onClear={() => setSeed('')}
    >
      <SeedField value={seed} onChange={setSeed} />
    </FourthBatchTextPage>
  )
}
