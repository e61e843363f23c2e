import AddTaskRounded from '@mui/icons-material/AddTaskRounded'
import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import CalendarMonthRounded from '@mui/icons-material/CalendarMonthRounded'
import TodayRounded from '@mui/icons-material/TodayRounded'
import { useState } from 'react'
import { copyWithLoginGate } from '@/application/gated_clipboard'
import { PrivateValue } from '@/application/private_value'
import { dateText, newTimeId } from '@/core/dates'
import { change } from '@/core/entries'
import * as Habits from '@/domain/services/personal/habits'
import { useForm } from '@/presentation/models/form'
import { entryName, useEntries } from '@/presentation/models/use_entries'
import { useReturnOnAnotherDay, useToday } from '@/presentation/models/use_today'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { editFields } from '@/presentation/widgets/dialogs/fields_dialog'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { EntryList } from '@/presentation/widgets/panels/entry_list'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { HabitCard } from './habit_card'
import { HabitDailyOverview } from './habit_daily_overview'
import { LastSevenDays } from './last_seven_days'

export const habits = new PrivateValue<Habits.Habits>('vantor_habits', { empty: [], decode: Habits.decode })

const fields = { name: entryName('习惯名称') }
const filters = { 全部: '全部', 未完成: '待办', 已完成: '完成' }

export function HabitTrackerToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const navigator = useNavigator()
  const { entries, task, save, add, remove } = useEntries(habits, '习惯数据读取失败，可重新添加')
  const today = useToday()
  const [day, setDay] = useState(() => dateText(today))
  // In use at midnight, the page stays with its day. In the morning a tap means today, as on a page opened anew.
  useReturnOnAnotherDay(setDay)
  const [filter, setFilter] = useState<keyof typeof filters>('全部')
  const shown = entries.filter((habit) => filter === '全部' || Habits.checkedOn(habit, day) === (filter === '已完成'))

  const addHabit = () => add(form, ({ name }) => ({ id: newTimeId(), name, checkedDates: [] }))

  const check = (habit: Habits.HabitEntry, done: boolean) => {
    // The next habit moves up to where the finger is.
    if (filter !== '全部') navigator.endTap()
    return save((all) => Habits.check(all, habit, day, done))
  }

  const manage = async (habit: Habits.HabitEntry, card: HTMLElement) => {
    const chosen = await chooseFromMenu(navigator, card, { edit: '编辑习惯', remove: '删除习惯' })
    if (chosen === 'remove') await remove(habit, '删除习惯', `确定删除“${habit.name}”及其打卡记录吗？`)
    if (chosen !== 'edit') return
    const edited = await editFields(navigator, '编辑习惯', { name: entryName('习惯名称', { start: habit.name }) })
    if (edited) await save((all) => change(all, habit, edited))
  }

  const clearCompleted = async () => {
    const question = { title: '清除打卡', text: '确定清除所有习惯每一天的打卡记录吗？', yes: '清除', severe: true }
    if (await confirm(navigator, question)) await save(Habits.clearChecks)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="添加习惯"
      primaryIcon={AddTaskRounded}
      onPrimary={addHabit}
      secondaryLabel="清除打卡"
      onSecondary={entries.length > 0 ? clearCompleted : undefined}
    >
      <ToolSectionPanel title="最近七天" icon={CalendarMonthRounded} subtitle="切换日期补记或回看打卡情况">
        <LastSevenDays today={today} day={day} onChange={setDay} />
      </ToolSectionPanel>
      <HabitDailyOverview habits={entries} day={day} />
      <ToolSectionPanel title="建立习惯" icon={AutoAwesomeRounded} subtitle="数据保存在当前设备；每天点击一次即可打卡">
        <ToolFields form={form} />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title={`${Habits.dayLabel(day, today)}打卡`}
        icon={TodayRounded}
        subtitle="点击事项完成打卡，累计数据保存在当前设备"
      >
        <SegmentedChoice label="显示的习惯" options={filters} value={filter} onChange={setFilter} />
        <EntryList
          entries={shown}
          filter={filter}
          empty={entries.length > 0 ? `当前“${filter}”列表为空。` : '还没有习惯，先从一个容易坚持的小目标开始。'}
        >
          {(habit) => (
            <HabitCard
              habit={habit}
              done={Habits.checkedOn(habit, day)}
              onCheck={(done) => check(habit, done)}
              onManage={(card) => manage(habit, card)}
            />
          )}
        </EntryList>
      </ToolSectionPanel>
      <ToolResultPanel
        title="今日进度"
        placeholder="添加习惯后显示今日进度"
        value={Habits.summary(entries, day, today)}
        onCopy={copyWithLoginGate}
      />
    </ToolPageChrome>
  )
}
