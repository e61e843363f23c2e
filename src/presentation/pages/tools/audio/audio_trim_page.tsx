/*
 * Switches between trimming one sound and trimming many, with both pages kept in the tree and one
 * of them visible.
 */
import { Activity, useState } from 'react'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AudioToolPage } from './audio_tool_page'
import { BatchTrimPage } from './batch_trim_page'
import { soundEdits } from './sound_edit_page'

/**
 * Each key needs an Activity of its own below.
 */
const ways = { single: '单文件精确裁剪', batch: '批量去头尾' }

/** Cuts one sound, or the ends of many. What was chosen for the one stays while the other is shown. */
export function AudioTrimPage({ tool }: ToolPageProps) {
  const [way, setWay] = useState<keyof typeof ways>('single')
  // Both pages get this same element as their children, so the switch stands on whichever is
  // shown.
  const choice = (
    <ToolSectionPanel title="处理方式" subtitle="精确裁剪单个文件，或统一去除多个文件的开头与结尾">
      <SegmentedChoice label="处理方式" options={ways} value={way} onChange={setWay} />
    </ToolSectionPanel>
  )
  // Activity keeps the state of a hidden page but cleans up its effects until it is shown again.
  return (
    <>
      <Activity mode={way === 'single' ? 'visible' : 'hidden'}>
        <AudioToolPage tool={tool} row={soundEdits['audio-trim']}>
          {choice}
        </AudioToolPage>
      </Activity>
      <Activity mode={way === 'batch' ? 'visible' : 'hidden'}>
        <BatchTrimPage tool={tool}>{choice}</BatchTrimPage>
      </Activity>
    </>
  )
}
