import CalculateRounded from '@mui/icons-material/CalculateRounded'
import { dateText, daysBetween, weekday } from '@/core/dates'
import { age, dateRange, weekInfo, workdays } from '@/domain/services/dates/ages_and_weeks'
import { offsetText } from '@/domain/services/dates/clock'
import { choice, toggle } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { copyResult, TextFormPage, type TextFormState, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { day, interval, pickerTime, swapDates, times } from './date_fields'

/** What a clock shows, wherever it hangs. Read as local time it would change where the device's own clock skips an hour. */
const wallClock: Field<string> = {
  label: '源日期与时间',
  start: () => pickerTime(new Date()),
  control: { kind: 'time', type: 'datetime-local', ...times },
}

const zones = {
  'Asia/Shanghai': '北京 / 上海 UTC+8',
  'Asia/Tokyo': '东京 UTC+9',
  'Asia/Seoul': '首尔 UTC+9',
  'Asia/Singapore': '新加坡 UTC+8',
  'Asia/Kolkata': '新德里 UTC+5:30',
  'Asia/Dubai': '迪拜 UTC+4',
  'Europe/London': '伦敦',
  'Europe/Paris': '巴黎',
  'Europe/Berlin': '柏林',
  'Europe/Moscow': '莫斯科 UTC+3',
  'America/New_York': '纽约',
  'America/Chicago': '芝加哥',
  'America/Denver': '丹佛',
  'America/Los_Angeles': '洛杉矶',
  'America/Sao_Paulo': '圣保罗',
  'Australia/Sydney': '悉尼',
  'Pacific/Auckland': '奥克兰',
  UTC: '协调世界时 UTC',
}

const swap = {
  label: '交换日期',
  run: ({ form }: TextFormState<ReturnType<typeof interval>, never>) => swapDates(form),
}

/** What the tools that count from one date to another have in common. */
const betweenDates = {
  settingsTitle: '选择日期',
  texts: {},
  dropsResult: ['start', 'end'] as const,
  secondary: (hasResult: boolean) => (hasResult ? copyResult : swap),
  done: '计算完成',
}
const placeholder = '选择日期并开始计算'

const tools = {
  'age-calculator': textForm({
    ...betweenDates,
    action: ['开始计算', CalculateRounded],
    fields: { start: day('出生日期'), end: day('结束日期') },
    operate({ start, end }) {
      const { years, months, days, totalDays, nextBirthday } = age(start, end)
      return [
        `${years} 岁 ${months} 个月 ${days} 天`,
        `累计天数：${totalDays}`,
        `下次生日：${dateText(nextBirthday)}`,
        `距离下次生日：${daysBetween(end, nextBirthday)} 天`,
      ].join('\n')
    },
    result: { title: '年龄结果', placeholder },
  }),
  'workday-calculator': textForm({
    ...betweenDates,
    action: ['开始计算', CalculateRounded],
    fields: { ...interval('开始日期'), includesEnd: toggle('包含结束日期', true, '开始日期始终参与计算') },
    dropsResult: true,
    operate({ start, end, includesEnd }) {
      const days = Math.abs(daysBetween(start, end)) + (includesEnd ? 1 : 0)
      return `工作日：${workdays(start, end, includesEnd)} 天\n自然日：${days} 天\n周末按周六、周日排除，未扣除法定节假日`
    },
    result: { title: '工作日统计', placeholder },
  }),
  'date-range-list': textForm({
    ...betweenDates,
    action: ['生成日期列表', CalculateRounded],
    fields: { ...interval('开始日期'), step: choice('日期间隔', { day: '每天', week: '每周', month: '每月' }) },
    operate({ start, end, step }) {
      const dates = dateRange(start, end, step)
      const rows = dates.map((date, index) => `${index + 1},${dateText(date)},${weekday(date)}`)
      return { text: dates.map(dateText).join('\n'), file: ['序号,日期,星期', ...rows].join('\n') }
    },
    result: { title: '日期列表', placeholder, monospace: true, file: { ...fileKinds.csv, name: 'date-range.csv' } },
  }),
  'week-number-calculator': textForm({
    ...betweenDates,
    action: ['查询周数', CalculateRounded],
    fields: { date: day('查询日期') },
    dropsResult: true,
    secondary: copyResult,
    operate({ date }) {
      const { year, week, weekday, start, end } = weekInfo(date)
      return [
        `ISO 周：${year}-W${String(week).padStart(2, '0')}`,
        `星期${'一二三四五六日'.charAt(weekday - 1)}`,
        `本周范围：${dateText(start)} 至 ${dateText(end)}`,
      ].join('\n')
    },
    result: { title: '周数信息', placeholder },
  }),
  'time-zone-converter': textForm({
    settingsTitle: '源日期与时间',
    texts: {},
    action: ['转换时区', CalculateRounded],
    fields: {
      shown: wallClock,
      from: choice('来源时区', zones, { kind: 'list' }),
      to: choice('目标时区', zones, { kind: 'list', start: 'Europe/London' }),
    },
    dropsResult: ['shown'],
    swap: {
      label: '交换时区',
      run({ form }) {
        const { from, to } = form.shown
        form.set('from', to)
        form.set('to', from)
      },
    },
    secondary: copyResult,
    async operate({ shown, from, to }) {
      const { instantInZone, timeInZone } = await import('@/domain/services/dates/time_zones')
      const { date, time, abbreviation, offset } = timeInZone(to, instantInZone(from, shown))
      return [
        zones[from],
        shown.replace('T', ' '),
        '',
        `转换为 ${zones[to]}`,
        `${date} ${time.slice(0, 5)} ${abbreviation}`,
        `UTC 偏移：${offsetText(offset)}`,
      ].join('\n')
    },
    done: '计算完成',
    result: { title: '转换结果', placeholder },
  }),
}

export function FourthBatchDatePage({ tool }: ToolPageProps) {
  return <TextFormPage tool={tool} rows={tools} />
}
