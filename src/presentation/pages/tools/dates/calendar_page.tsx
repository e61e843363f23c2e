import CalendarMonthRounded from '@mui/icons-material/CalendarMonthRounded'
import ChevronLeftRounded from '@mui/icons-material/ChevronLeftRounded'
import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import EventNoteRounded from '@mui/icons-material/EventNoteRounded'
import { addMonths, dateText, localDate, parseDateTime } from '@/core/dates'
import * as CalendarTools from '@/domain/services/dates/calendar_tools'
import { hidden } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToday } from '@/presentation/models/use_today'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { TimeField } from '@/presentation/widgets/fields/time_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { days } from './date_fields'
import { MonthDays, WeekdayNames } from './month_days'
import { SwipePages } from './swipe_pages'

/** Written as "2026-12-30". Until something is chosen it is today and its month, also for those who come back tomorrow. */
const fields = { date: hidden(''), month: hidden('') }

export function CalendarPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const today = useToday()
  const selected = parseDateTime(form.shown.date) ?? today
  const month = parseDateTime(form.shown.month) ?? firstOfMonth(selected)
  const task = useToolTask<never>()
  const info = CalendarTools.describe(selected)
  const copy = useCopy(task, `${dateText(selected)} 日期信息已复制`)
  const copyInfo = () => copy(CalendarTools.copyText(info))

  const select = (date: Date) => {
    form.fill({ date: dateText(date), month: '' })
    task.clear()
  }

  const moveMonth = (step: -1 | 1) => {
    form.set('month', dateText(addMonths(month, step)))
    task.clear()
  }

  const goToToday = () => {
    form.reset()
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="复制日期信息"
      primaryIcon={ContentCopyRounded}
      onPrimary={copyInfo}
      secondaryLabel="回到今天"
      onSecondary={goToToday}
    >
      <ToolSectionPanel
        title={`${month.getFullYear()} 年 ${month.getMonth() + 1} 月`}
        icon={CalendarMonthRounded}
        trailing={
          <>
            <IconButton aria-label="上个月" title="上个月" onClick={() => moveMonth(-1)}>
              <ChevronLeftRounded />
            </IconButton>
            <IconButton aria-label="下个月" title="下个月" onClick={() => moveMonth(1)}>
              <ChevronRightRounded />
            </IconButton>
          </>
        }
      >
        <WeekdayNames />
        <SwipePages position={month.getFullYear() * 12 + month.getMonth()} onMove={moveMonth}>
          {(step) => <MonthDays month={addMonths(month, step)} selected={selected} onSelect={select} />}
        </SwipePages>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="日期详情"
        icon={EventNoteRounded}
        trailing={<CopyButton label="复制日期信息" onCopy={copyInfo} />}
      >
        {/* Somebody's day of birth is hundreds of months away. */}
        <TimeField
          label="公历日期"
          type="date"
          {...days}
          value={dateText(selected)}
          onChange={(picked) => select(parseDateTime(picked) ?? selected)}
        />
        <FactList
          facts={[
            ['星期', info.weekday],
            ...(info.lunar ? [['农历', info.lunar] as const] : []),
            ['年内序号', `第 ${info.dayOfYear} 天`],
            ['ISO 周数', `第 ${info.week} 周`],
            ['年份类型', info.isLeapYear ? '闰年（366 天）' : '平年（365 天）'],
          ]}
        />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function firstOfMonth(date: Date): Date {
  return localDate(date.getFullYear(), date.getMonth() + 1)
}
