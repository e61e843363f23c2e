import CycloneRounded from '@mui/icons-material/CycloneRounded'
import RadarRounded from '@mui/icons-material/RadarRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { failureText } from '@/core/errors'
import { latestStorms } from '@/data/remote/typhoon_api'
import { openExternalUrl } from '@/platform/external_url'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import styles from './plot.module.css'
import { StormTrack } from './storm_track'

export function TyphoonTrackerPage({ tool }: ToolPageProps) {
  const [chosen, setChosen] = useState('')
  const task = useOnlineAnswer({
    ask: (signal) =>
      latestStorms(signal).catch((error) => {
        throw new Error(`${failureText(error)}；可打开中央气象台查看实时路径`)
      }),
    working: '正在请求台风路径数据',
    done: ({ storms: [storm, ...others] }) => {
      if (others.length > 0) return `${others.length + 1} 个活跃台风的路径已更新`
      if (!storm) return nothing('当前西太平洋没有活跃台风；可打开中央气象台查看历史路径')
      const { name, isActive, track } = storm
      return isActive ? `「${name}」路径已更新 · ${track.length} 个实况点` : `「${name}」为最近一个台风的历史轨迹`
    },
    failed: '台风数据暂不可用：',
  })
  const { storms = [], source } = task.result ?? {}
  const storm = storms.find(({ name }) => name === chosen) ?? storms[0]
  const { power = '-', speed = '-', pressure = '-' } = storm?.track.at(-1) ?? {}

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新路径'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
      secondaryLabel="权威台风网"
      onSecondary={() => openExternalUrl(ServiceOrigins.typhoonPage)}
    >
      {storm && storms.length > 1 && (
        <SegmentedChoice
          label="台风"
          options={Object.fromEntries(storms.map(({ name }) => [name, name]))}
          value={storm.name}
          onChange={setChosen}
        />
      )}
      <ToolSectionPanel
        title={storm?.name || '实时台风路径'}
        icon={CycloneRounded}
        subtitle={storm?.englishName || '中央气象台数据优先，权威台风网页面兜底'}
        data-result
      >
        {storm && storm.track.length > 0 ? (
          <>
            <StormTrack places={storm.track.map(({ place }) => place)} color={tool.color} />
            <ShortFigures figures={{ 风力: `${power} 级`, 风速: `${speed} m/s`, 气压: `${pressure} hPa` }} />
          </>
        ) : (
          <div className={styles.empty}>
            <EmptyResult busy={task.busy} text="暂无可展示的台风路径" />
          </div>
        )}
        <AnswerSource source={source} />
      </ToolSectionPanel>
      <ToolSectionPanel title="最新动态" icon={RadarRounded} subtitle={storm?.updated ?? '等待数据'}>
        <p>
          数据来源：中央气象台（{new URL(ServiceOrigins.typhoonPage).host}
          ）。台风信息具有高时效性，请同时关注属地应急与气象部门预警。
        </p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
