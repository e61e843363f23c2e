import AccessTimeRounded from '@mui/icons-material/AccessTimeRounded'
import NumbersRounded from '@mui/icons-material/NumbersRounded'
import SyncAltRounded from '@mui/icons-material/SyncAltRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { parseDateTime } from '@/core/dates'
import * as TimestampTools from '@/domain/services/dates/timestamp_tools'
import { useKeptState, useKeptTask } from '@/presentation/models/tab_memory'
import { useReturnOnAnotherDay } from '@/presentation/models/use_today'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TimeField } from '@/presentation/widgets/fields/time_field'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { pickerTime, times } from './date_fields'

const units = { auto: '自动', seconds: '秒', milliseconds: '毫秒' }

const { format, fromDateTime, numberIn, parse } = TimestampTools

export function TimestampConverterPage({ tool }: ToolPageProps) {
  const [now, setNow] = useState(() => new Date())
  useReturnOnAnotherDay(() => setNow(new Date()))
  const [typed, setText] = useKeptState<string | undefined>('text', undefined)
  const text = typed ?? String(fromDateTime(now).unixSeconds)
  const [unit, setUnit] = useKeptState<keyof typeof units>('unit', 'auto')
  // Kept as a text, which has no dates.
  const task = useKeptTask<Omit<TimestampTools.TimestampResult, 'dateTime'>>(tool.id)
  const { result } = task
  const moment = result && new Date(result.unixMilliseconds)

  const convert = (stamp = text) =>
    task.run(() => parse(stamp, unit), {
      done: (read) =>
        unit === 'auto'
          ? `已识别为${{ ...units, microseconds: '微秒', nanoseconds: '纳秒' }[read.unit]}时间戳`
          : '时间戳转换完成',
      onError: 'clear',
    })

  const fillInNow = () => {
    const { unixSeconds, unixMilliseconds } = fromDateTime(new Date())
    const now = String(unit === 'milliseconds' ? unixMilliseconds : unixSeconds)
    setText(now)
    return convert(now)
  }

  const takePicked = (picked: string) => {
    const dateTime = parseDateTime(picked)
    if (!dateTime) return
    const result = fromDateTime(dateTime)
    setText(numberIn(unit, result))
    task.run(() => result, { done: '日期时间已转换为时间戳' })
  }

  const chooseUnit = (chosen: typeof unit) => {
    setUnit(chosen)
    task.dropResult()
  }

  const clear = () => {
    setText('')
    task.clear()
  }

  const copy = async (value: string, label: string) => {
    const copied = await copyWithLoginGate(value)
    if (copied) task.say(`${label}已复制`)
    return copied
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换时间戳"
      primaryIcon={SyncAltRounded}
      onPrimary={() => convert()}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel
        title="时间戳输入"
        icon={NumbersRounded}
        subtitle="Unix 时间戳以 1970-01-01 00:00:00 UTC 为起点"
        trailing={
          <Button variant="text" onClick={fillInNow}>
            使用当前时间
          </Button>
        }
      >
        <ToolField label="整数时间戳" monospace inputMode="numeric" enterKeyHint="go" value={text} onChange={setText} />
        <SegmentedChoice label="单位" options={units} value={unit} onChange={chooseUnit} />
        <TimeField
          label="选择日期时间"
          type="datetime-local"
          {...times}
          value={pickerTime(moment ?? now)}
          onChange={takePicked}
        />
      </ToolSectionPanel>
      <ToolSectionPanel data-result title="转换结果" icon={AccessTimeRounded}>
        {moment ? (
          <FactList
            monospace
            facts={[
              ['本地时间', format(moment, 'local')],
              ['UTC 时间', `${format(moment, 'utc')} UTC`],
              ['秒时间戳', String(result.unixSeconds)],
              ['毫秒时间戳', String(result.unixMilliseconds)],
            ]}
            onCopy={copy}
          />
        ) : (
          <EmptyResult text="输入时间戳或选择日期时间开始转换" />
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
