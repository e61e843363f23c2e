import InsightsRounded from '@mui/icons-material/InsightsRounded'
import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import TimerRounded from '@mui/icons-material/TimerRounded'
import { useEffectEvent, useLayoutEffect, useState } from 'react'
import { AccountValue } from '@/application/account_value'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { useNotifier } from '@/core/change_notifier'
import * as Countdown from '@/core/countdown'
import * as Settings from '@/domain/services/personal/pomodoro_settings'
import * as Stats from '@/domain/services/personal/pomodoro_stats'
import { prepareAlarm, raiseAlarm } from '@/platform/alarm'
import type { DraftForm } from '@/platform/storage/draft'
import { useKept, withDraft } from '@/presentation/models/draft'
import { useHeldCountdown } from '@/presentation/models/use_held_countdown'
import { useToday } from '@/presentation/models/use_today'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { FocusCard } from './focus_card'

export const settings = new AccountValue<Settings.PomodoroSettings>('vantor_pomodoro_settings', {
  empty: Settings.firstSettings,
  decode: Settings.decode,
})

const minute = 60_000
const lengths = Object.fromEntries(Settings.lengths.map((minutes) => [minutes, `${minutes} 分钟`]))

const buttons = {
  idle: ['开始专注', PlayArrowRounded],
  running: ['暂停专注', PauseRounded],
  paused: ['继续专注', PlayArrowRounded],
  completed: ['重新开始', PlayArrowRounded],
} as const

const states = { idle: '已暂停/待开始', running: '专注进行中', paused: '已暂停/待开始', completed: '本轮专注已完成' }

/** A round lasts as long as the page, also when the phone drops it. */
const round: DraftForm<Countdown.Countdown> = { name: 'focus', until: 'left' }

export const PomodoroFocusToolPage = withDraft(round, ({ tool, draft }) => {
  const { value } = useNotifier(settings)
  const { theme, stats } = value
  const [countdown, setCountdown] = useState(() => draft.found[0] ?? Countdown.ofDuration(value.minutes * minute))
  const task = useToolTask<void>()
  const today = useToday()
  const { status, total, remaining, endTime } = countdown
  const isRunning = status === 'running'
  const time = timeText(remaining)
  const [primaryLabel, primaryIcon] = buttons[status]
  useHeldCountdown(countdown)
  useKept(draft, () => [countdown], `${status} ${total} ${Math.ceil(remaining / minute)}`)

  const save = (change: Parameters<typeof settings.update>[0]) =>
    settings.update(change).catch((error) => task.fail(error, '保存失败：'))

  /** Tells whether it goes on. What ended while the phone slept counts for the day on which it ended. */
  const tick = useEffectEvent(() => {
    const current = Countdown.at(countdown, Date.now())
    setCountdown(current)
    if (current.status === 'running') return true
    raiseAlarm()
    const ended = new Date(endTime ?? Date.now())
    save((before) => ({ ...before, stats: Stats.record(before.stats, ended, total / minute) }))
    return false
  })
  // At once, so that a round that goes on after a reload begins with what is left now.
  useLayoutEffect(() => {
    if (!isRunning || !tick()) return
    const ticker = setInterval(() => {
      if (!tick()) clearInterval(ticker)
    }, 200)
    return () => clearInterval(ticker)
  }, [isRunning])

  const reset = () => setCountdown(Countdown.ofDuration(total))

  const toggle = () => {
    if (status === 'completed') return reset()
    if (isRunning) {
      const paused = Countdown.pause(countdown, Date.now())
      // What is over since the last tick can't be paused: the next one counts it.
      if (paused.remaining > 0) setCountdown(paused)
      return
    }
    prepareAlarm()
    setCountdown(Countdown.start(countdown, Date.now()))
  }

  const chooseMinutes = (minutes: number) => {
    const chosen = Countdown.ofDuration(minutes * minute)
    setCountdown(status === 'idle' ? chosen : { ...chosen, status: 'paused' })
    save((before) => ({ ...before, minutes }))
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={primaryLabel}
      primaryIcon={primaryIcon}
      onPrimary={toggle}
      secondaryLabel="重置"
      onSecondary={reset}
    >
      <FocusCard
        status={status}
        time={time}
        progress={1 - Countdown.progress(wholeSeconds(remaining) * 1000, total)}
        theme={theme}
        onNextTheme={() => save((before) => ({ ...before, theme: (before.theme + 1) % Settings.themeCount }))}
      />
      <ToolSectionPanel
        title="本轮时长"
        icon={TimerRounded}
        subtitle={isRunning ? '专注进行中，暂停后可调整' : '选择适合当前状态的节奏'}
      >
        <SegmentedChoice
          chips
          label="本轮时长"
          options={lengths}
          value={String(total / minute)}
          onChange={(minutes) => chooseMinutes(Number(minutes))}
          disabled={isRunning}
        />
      </ToolSectionPanel>
      <ToolResultPanel
        title="专注状态"
        value={states[status]}
        running={status === 'completed' ? undefined : ` · ${time}`}
        onCopy={copyWithLoginGate}
      />
      <ToolSectionPanel title="专注统计" icon={InsightsRounded} subtitle="完成倒计时后自动记录；数据只保存在当前设备">
        <FactList
          facts={[
            ['今日完成', `${Stats.sessionsOn(stats, today)} 轮`],
            ['累计专注', `${stats.totalMinutes} 分钟 · ${stats.totalSessions} 轮`],
            ['连续专注', `${Stats.streakOn(stats, today)} 天`],
          ]}
        />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
})

/** A begun second is still shown: a countdown starts with its whole length and is over at 00:00. */
function wholeSeconds(duration: number): number {
  return Math.ceil(duration / 1000)
}

/** "25:00" */
function timeText(duration: number): string {
  const seconds = wholeSeconds(duration)
  return [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':')
}
