import ArticleRounded from '@mui/icons-material/ArticleRounded'
import { useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { FourthBatchTextPage, operation } from './fourth_batch_text_page'
import { SeedField, seedOf } from './seed_field'

const sentenceCounts = { 2: '2 句/段', 3: '3 句/段', 4: '4 句/段', 5: '5 句/段' }

export function LoremGeneratorToolPage({ tool }: ToolPageProps) {
  const [paragraphs, setParagraphs] = useState(10)
  const [sentences, setSentences] = useState('2')
  const [seed, setSeed] = useState('')

  return (
    <FourthBatchTextPage
      tool={tool}
      controlsTitle="生成规格"
      needsNoText
      primaryLabel="生成文本"
      primaryIcon={ArticleRounded}
      operate={() => operation('lorem', { paragraphs, sentences: Number(sentences), seed: seedOf(seed) })}
      onClear={() => setSeed('')}
    >
      <ToolSlider
        label="段落数"
        min={1}
        max={10}
        value={paragraphs}
        onChange={setParagraphs}
        valueText={`${paragraphs} 段`}
      />
      <SegmentedChoice label="每段句数" options={sentenceCounts} value={sentences} onChange={setSentences} />
      <SeedField value={seed} onChange={setSeed} />
    </FourthBatchTextPage>
  )
}
