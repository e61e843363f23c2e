import RefreshRounded from '@mui/icons-material/RefreshRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import WhatshotRounded from '@mui/icons-material/WhatshotRounded'
import { useState } from 'react'
import { hotListOf } from '@/data/remote/hot_list_api'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { useExportedRegion } from '@/presentation/widgets/results/use_exported_region'
import styles from './instant_hot_list_page.module.css'

const platforms = { weibo: '微博', baidu: '百度', bilibili: '哔哩哔哩', zhihu: '知乎', douyin: '抖音' }

export function InstantHotListPage({ tool }: ToolPageProps) {
  const [platform, setPlatform] = useState<keyof typeof platforms>('weibo')
  const name = platforms[platform]
  const task = useOnlineAnswer({
    ask: (signal) => hotListOf(platform, signal),
    subject: platform,
    done: `${name} 热榜已更新`,
    failed: '热榜加载失败：',
  })
  const { region, exportAs } = useExportedRegion(task, { done: '热榜图片已导出到', pixelRatio: 2 })
  const { topics = [], source } = task.result ?? {}

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新热榜'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
      secondaryLabel="导出图片"
      onSecondary={topics.length > 0 ? () => exportAs(`hot-list-${platform}`) : undefined}
    >
      <ToolSectionPanel title="选择平台" icon={TuneRounded}>
        <SegmentedChoice
          label="选择平台"
          options={platforms}
          value={platform}
          onChange={setPlatform}
          onRepeat={task.load}
          chips
        />
      </ToolSectionPanel>
      {/* A picture that is on its way never gets the list of another platform. */}
      <div key={platform} ref={region}>
        <ToolSectionPanel title={`${name} 实时热点`} icon={WhatshotRounded} data-result>
          {topics.length > 0 ? (
            <ol className={styles.topics}>
              {topics.map(({ title, heat }, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: topics have no names, and all change at once
                <li key={index}>
                  <span className={styles.rank}>{index + 1}</span>
                  <span className={styles.title}>{title}</span>
                  {heat && <span className={styles.heat}>{heat}</span>}
                </li>
              ))}
            </ol>
          ) : (
            <EmptyResult busy={task.busy} text="暂无榜单数据" />
          )}
          <AnswerSource source={source} />
        </ToolSectionPanel>
      </div>
    </ToolPageChrome>
  )
}
