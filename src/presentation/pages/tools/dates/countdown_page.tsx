import BoltRounded from '@mui/icons-material/BoltRounded'
import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import ReplayRounded from '@mui/icons-material/ReplayRounded'
import TimerRounded from '@mui/icons-material/TimerRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { useEffect, useEffectEvent, useState } from 'react'
import * as Countdown from '@/core/countdown'
import { format } from '@/domain/services/dates/countdown_tools'
import { prepareAlarm, raiseAlarm } from '@/platform/alarm'
import { useCopy } from '@/presentation/models/use_copy'
import { useHeldCountdown } from '@/presentation/models/use_held_countdown'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { CountdownRing } from './countdown_ring'
import { DurationSteppers } from './duration_steppers'

const presets = { 60: '1 分钟', 300: '5 分钟', 600: '10 分钟', 1500: '25 分钟' }

const looks = {
  idle: {
    hint: '设置时长后开始，计时过程完全在本地运行',
    button: ['开始倒计时', PlayArrowRounded],
    copied: '倒计时设定',
  },
  running: { hint: '计时中', button: ['暂停', PauseRounded], copied: '倒计时剩余' },
  paused: { hint: '已暂停，当前进度已保留', button: ['继续', PlayArrowRounded], copied: '倒计时已暂停，剩余' },
  completed: { hint: '本次倒计时完成', button: ['重新开始', ReplayRounded], copied: '倒计时已完成' },
} as const

export function CountdownPage({ tool }: ToolPageProps) {
  const found = useFoundInTab<Countdown.Countdown>(tool.id)
  const [countdown, setCountdown] = useState(() => found ?? Countdown.ofDuration(300_000))
  useTabMemory(tool.id, () => countdown)
  useHeldCountdown(countdown)
  const task = useToolTask<never>()
  const copy = useCopy(task, '倒计时时间已复制')
  const { status, total, remaining } = countdown
  const look = looks[status]
  const [primaryLabel, primaryIcon] = look.button
  const isRunning = status === 'running'

  const tick = useEffectEvent(() => {
    const now = Countdown.at(countdown, Date.now())
    setCountdown(now)
    if (now.status !== 'completed') return
    raiseAlarm()
    // Plain: the pulse of a success would cut the alarm's off.
    task.say('时间到，倒计时已完成', 'plain')
  })

  useEffect(() => {
    if (!isRunning) return
    const ticker = setInterval(tick, 200)
    return () => clearInterval(ticker)
  }, [isRunning])

  const set = (duration: number) => {
    setCountdown(Countdown.ofDuration(duration))
    task.clear()
  }

  const startOrPause = () => {
    if (isRunning) {
      setCountdown(Countdown.pause(countdown, Date.now()))
      return task.say('倒计时已暂停')
    }
    prepareAlarm()
    try {
      setCountdown(Countdown.start(countdown, Date.now()))
      task.say(status === 'paused' ? '倒计时已继续' : '倒计时已开始')
    } catch (error) {
      task.fail(error)
    }
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel={primaryLabel}
      primaryIcon={primaryIcon}
      onPrimary={startOrPause}
      {...(status !== 'idle' && { secondaryLabel: '重置', onSecondary: () => set(total) })}
    >
      <ToolSectionPanel
        title="剩余时间"
        icon={TimerRounded}
        subtitle={look.hint}
        trailing={<CopyButton label="复制倒计时时间" onCopy={() => copy(`${look.copied} ${format(remaining)}`)} />}
      >
        <CountdownRing countdown={countdown} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="快速设置"
        icon={BoltRounded}
        subtitle={isRunning ? '暂停后可重新设置时长' : '选择常用时长，或在下方精确调整'}
      >
        <SegmentedChoice
          label="快速设置"
          options={presets}
          value={String(total / 1000)}
          onChange={(seconds) => set(Number(seconds) * 1000)}
          disabled={isRunning}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="自定义时长" icon={TuneRounded}>
        <DurationSteppers duration={total} disabled={isRunning} onChange={set} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
