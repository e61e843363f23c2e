import QueryStatsRounded from '@mui/icons-material/QueryStatsRounded'
import SpeedRounded from '@mui/icons-material/SpeedRounded'
import TimerRounded from '@mui/icons-material/TimerRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import type { SpeedRun } from '@/platform/download_speed_service'
import * as DownloadSpeedService from '@/platform/download_speed_service'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ShortFigures } from '@/presentation/widgets/results/short_figures'
import { SpeedHero } from './speed_hero'

const durations = { 5: '5秒', 8: '8秒', 12: '12秒' }
const nothingYet: SpeedRun = { samples: [], bytes: 0, milliseconds: 0 }

export function NetworkSpeedPage({ tool }: ToolPageProps) {
  const [duration, setDuration] = useState('8')
  const task = useToolTask<SpeedRun>()
  const { busy, result: run = nothingYet } = task
  const { samples, bytes, milliseconds } = run
  const seconds = Number(duration)

  const start = () => {
    task.clear()
    task.say(`正在连接 ${nodeName()} 测速节点`, 'plain')
    let said = -1
    const measure = (signal: AbortSignal) =>
      DownloadSpeedService.run(seconds, signal, (run) => {
        if (signal.aborted) return
        task.renew(run)
        if (run.samples.length === said) return
        said = run.samples.length
        task.say(`持续采样中 · ${Math.max(seconds - Math.floor(run.milliseconds / 1000), 0)} 秒`, 'plain')
      })
    return task.run(measure, {
      done: '测速完成；无线网络波动、节点距离和后台下载均会影响结果',
      failed: '测速中断：',
    })
  }

  const average = samples.reduce((sum, speed) => sum + speed, 0) / Math.max(samples.length, 1)
  const megabits = (speed: number) => `${speed.toFixed(1)} Mbps`
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '持续测速中' : '开始测速'}
      primaryIcon={SpeedRounded}
      onPrimary={start}
    >
      <SpeedHero run={run} busy={busy} progress={milliseconds / 1000 / seconds} color={tool.color} />
      <ToolSectionPanel title="测试指标" icon={QueryStatsRounded} subtitle="多次下载采样比单文件瞬时结果更接近真实体验">
        <ShortFigures
          figures={{ 平均速度: megabits(average), 峰值速度: megabits(samples.length ? Math.max(...samples) : 0) }}
        />
        <ShortFigures
          figures={{
            最低速度: megabits(samples.length ? Math.min(...samples) : 0),
            已用流量: `${(bytes / 1_000_000).toFixed()} MB`,
          }}
        />
        <ShortFigures
          figures={{ 测试时长: `${(milliseconds / 1000).toFixed(1)} 秒`, 采样次数: `${samples.length} 次` }}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="测试时长" icon={TimerRounded} subtitle="时长越长，结果越稳定，同时消耗更多流量">
        <SegmentedChoice label="测试时长" options={durations} value={duration} onChange={setDuration} disabled={busy} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** Whom the user's device asks. */
function nodeName(): string {
  const { hostname } = new URL(ServiceOrigins.speedTest)
  return hostname.endsWith('.cloudflare.com') ? 'Cloudflare' : hostname
}
