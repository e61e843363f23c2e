import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { renderTool } from '@/presentation/testing/render_tool'

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 30, 9, 5, 7) })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  {
    id: 'age-calculator',
    fill: { 出生日期: '1999-06-01', 结束日期: '2024-09-13' },
    action: '开始计算',
    result: '25 岁 3 个月 12 天 累计天数：9236 下次生日：2025-06-01 距离下次生日：261 天',
  },
  {
    id: 'workday-calculator',
    fill: { 开始日期: '2026-03-09', 结束日期: '2026-03-06' },
    choose: '包含结束日期',
    action: '开始计算',
    result: '工作日：1 天 自然日：3 天 周末按周六、周日排除，未扣除法定节假日',
  },
  {
    id: 'date-range-list',
    fill: { 开始日期: '2024-01-31', 结束日期: '2024-03-31' },
    choose: '每月',
    action: '生成日期列表',
    result: '2024-01-31 2024-02-29 2024-03-31',
  },
  {
    id: 'week-number-calculator',
    action: '查询周数',
    result: 'ISO 周：2026-W53 星期三 本周范围：2026-12-28 至 2027-01-03',
  },
  {
    id: 'time-zone-converter',
    fill: { 源日期与时间: '2024-07-15T12:00' },
    action: '转换时区',
    result: '北京 / 上海 UTC+8 2024-07-15 12:00 转换为 伦敦 2024-07-15 05:00 BST UTC 偏移：UTC+01:00',
  },
  {
    id: 'datetime-formatter',
    fill: { 日期时间: '2026/8/3 9:05' },
    action: '格式化日期时间',
    result: /^2026-08-03 09:05:00$/,
  },
])('$id works with its settings', async ({ id, fill = {}, choose, action, result }) => {
  const screen = await renderTool(id)
  for (const [label, text] of Object.entries(fill)) await screen.getByLabelText(label, { exact: true }).fill(text)
  if (choose) await screen.getByText(choose, { exact: true }).click()
  await screen.getByRole('button', { name: action }).click()
  await expect.element(screen.getByRole('status').nth(1)).toHaveTextContent(result)
})

test('a picked date takes the list away, another step keeps it', async () => {
  const screen = await renderTool('date-range-list')
  const exportButton = screen.getByRole('button', { name: '导出 CSV' })
  await screen.getByRole('button', { name: '生成日期列表' }).click()
  await screen.getByText('每周').click()
  await exportButton.click()
  await expect.element(screen.getByText(/^已导出到 .*（date-range.csv）$/)).toBeVisible()
  await screen.getByLabelText('结束日期').fill('2099-01-01')
  await expect.element(exportButton).not.toBeInTheDocument()
  await screen.getByRole('button', { name: '交换日期' }).click()
  await screen.getByRole('button', { name: '生成日期列表' }).click()
  await expect.element(screen.getByText('结束日期不能早于开始日期')).toBeVisible()
})

test('no date or count stands beside settings that it was not made with', async () => {
  const formatter = await renderTool('datetime-formatter')
  await formatter.getByLabelText('日期时间', { exact: true }).fill('2026-08-03 19:30')
  await formatter.getByRole('button', { name: '格式化日期时间' }).click()
  const formatted = formatter.getByRole('status').nth(1)
  await expect.element(formatted).toHaveTextContent('2026-08-03 19:30:00')
  await formatter.getByLabelText('输出格式').selectOptions('slash')
  await expect.element(formatted).toHaveTextContent('2026/08/03 19:30')
  await formatter.getByText('UTC 时间').first().click()
  await expect.element(formatted).toHaveTextContent('选择格式并执行后，结果会显示在这里')
  await formatter.getByRole('button', { name: '当前时间' }).click()
  await expect.element(formatter.getByRole('radio', { name: '本地时间' }).first()).toBeChecked()
  await formatter.unmount()

  const workdays = await renderTool('workday-calculator')
  await workdays.getByRole('button', { name: '开始计算' }).click()
  await expect.element(workdays.getByText('自然日：31 天')).toBeVisible()
  await workdays.getByText('包含结束日期').click()
  await expect.element(workdays.getByText('选择日期并开始计算')).toBeVisible()
})

test('two time zones trade places, and the second button copies', async () => {
  const written = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('time-zone-converter')
  await expect.element(screen.getByRole('button', { name: '复制结果' }).last()).toBeDisabled()
  await screen.getByLabelText('源日期与时间', { exact: true }).fill('2024-01-15T04:00')
  await screen.getByRole('button', { name: '交换时区' }).click()
  await screen.getByRole('button', { name: '转换时区' }).click()
  await expect.element(screen.getByText('计算完成')).toBeVisible()
  await screen.getByRole('button', { name: '复制结果' }).last().click()
  await expect.element(screen.getByText('结果已复制')).toBeVisible()
  expect(written.mock.lastCall?.[0]).toContain('转换为 北京 / 上海 UTC+8\n2024-01-15 12:00 CST')
})

test('an interval is counted in either order until a date changes', async () => {
  const screen = await renderTool('date-calculator')
  await screen.getByLabelText('结束日期', { exact: true }).fill('2026-12-23')
  await screen.getByRole('button', { name: '计算日期间隔' }).click()
  await expect.element(screen.getByText('结束日期早于开始日期，已按绝对间隔计算')).toBeVisible()
  await expect.element(screen.getByText('1 周 0 天')).toBeVisible()
  await screen.getByRole('button', { name: '重置' }).click()
  await expect.element(screen.getByText('选择两个日期后开始计算')).toBeVisible()
  await expect.element(screen.getByLabelText('结束日期', { exact: true })).toHaveValue('2027-01-29')
})

test('a time stamp is read by its size, and a picked time becomes one', async () => {
  const screen = await renderTool('timestamp-converter')
  const stamp = screen.getByLabelText('整数时间戳')
  await stamp.fill('1700000000')
  await screen.getByRole('button', { name: '转换时间戳' }).click()
  await expect.element(screen.getByText('已识别为秒时间戳')).toBeVisible()
  await expect.element(screen.getByText('2023-11-14 22:13:20.000 UTC')).toBeVisible()
  await screen.getByRole('button', { name: '复制秒时间戳' }).click()
  await expect.element(screen.getByText('秒时间戳已复制')).toBeVisible()

  const picked = new Date(2026, 7, 3, 19, 30)
  await screen.getByLabelText('选择日期时间').fill('2026-08-03T19:30')
  await expect.element(stamp).toHaveValue(String(picked.getTime()))
  await screen.getByText('秒', { exact: true }).click()
  await expect.element(screen.getByText('输入时间戳或选择日期时间开始转换')).toBeVisible()
})

test('stems and branches, and dynasties', async () => {
  const calendar = await renderTool('chinese-calendar-calculator')
  await calendar.getByLabelText('选择日期').fill('2000-01-07')
  await calendar.getByRole('button', { name: '计算日干支' }).click()
  await expect.element(calendar.getByText('日干支 · 六十甲子第 1 位')).toBeVisible()
  await calendar.unmount()

  const history = await renderTool('dynasty-calculator')
  await history.getByLabelText('年份').fill('前 ２２１')
  await history.getByText('公元前', { exact: true }).click()
  await history.getByRole('button', { name: '查询朝代' }).click()
  await expect.element(history.getByText('找到 2 个对应时期或政权')).toBeVisible()
  await expect.element(history.getByText('东周时期 · 公元前 475 年 - 公元前 221 年')).toBeVisible()
})

test('the world clock goes on, and a city is copied by a tap on its row', async () => {
  const screen = await renderTool('world-clock')
  await expect.element(screen.getByText('09:05', { exact: true }).first()).toBeVisible()
  vi.setSystemTime(new Date(2026, 11, 30, 10, 6))
  await expect.element(screen.getByText('10:06', { exact: true }).first()).toBeVisible()
  await screen.getByText('纽约').click()
  await expect.element(screen.getByRole('status')).toHaveTextContent('纽约时间已复制')
})

test('a countdown is right after the phone has slept, and its end is felt', async () => {
  const vibrate = vi.spyOn(navigator, 'vibrate').mockReturnValue(true)
  const screen = await renderTool('countdown')
  await screen.getByLabelText('小时', { exact: true }).selectOptions('01')
  await screen.getByRole('button', { name: '开始倒计时' }).click()
  await expect.element(screen.getByRole('button', { name: '增加小时' })).toBeDisabled()
  vi.setSystemTime(new Date(2026, 11, 30, 9, 55, 7))
  await expect.element(screen.getByRole('timer')).toHaveTextContent(/^00:1[45]:/)
  await screen.getByRole('button', { name: '暂停' }).click()
  vi.setSystemTime(new Date(2026, 11, 30, 20))
  await screen.getByRole('button', { name: '继续' }).click()
  await expect.element(screen.getByRole('timer')).toHaveTextContent(/^00:1[45]:/)
  vi.setSystemTime(new Date(2026, 11, 31, 8))
  await expect.element(screen.getByRole('status')).toHaveTextContent('时间到，倒计时已完成')
  expect(vibrate).toHaveBeenLastCalledWith([400, 200, 400, 200, 400])
  await expect.element(screen.getByRole('button', { name: '重新开始' })).toBeVisible()
})

test('the ring of a countdown is no wider than its card, however large the letters', async () => {
  const { style } = document.documentElement
  style.fontSize = '200%'
  const screen = await renderTool('countdown')
  const ring = screen.getByRole('timer').element().parentElement
  expect(ring?.clientWidth).toBeGreaterThan(0)
  expect(ring?.clientWidth).toBeLessThanOrEqual(ring?.parentElement?.clientWidth ?? 0)
  style.fontSize = ''
})

test('relatives are named, and the numbers of identity cards checked', async () => {
  const family = await renderTool('relationship-calculator')
  for (const name of ['父亲', '父亲', '哥哥']) await family.getByRole('button', { name, exact: true }).last().click()
  await family.getByTitle('移除第 3 层').click()
  await family.getByRole('button', { name: '计算称谓' }).click()
  await expect.element(family.getByText('爷爷 / 祖父')).toBeVisible()
  await family.getByText('女', { exact: true }).click()
  await expect.element(family.getByText('对方称呼我：孙女')).toBeVisible()
  await family.unmount()

  const card = await renderTool('id-card-validator')
  const number = card.getByLabelText('身份证号码', { exact: true })
  await number.fill('１１０１０５-19491231 002x99')
  await expect.element(number).toHaveValue('11010519491231 002x')
  await card.getByRole('button', { name: '校验号码' }).click()
  await expect.element(card.getByText('有效身份证号码')).toBeVisible()
  dispatchEvent(new Event('beforeunload'))
  expect(JSON.stringify(sessionStorage)).not.toContain('19491231')
  await number.fill('110105194912310021')
  await expect.element(card.getByText('输入号码后查看结构与校验位分析')).toBeVisible()
})

test('an anniversary is kept, changed and removed', async () => {
  const screen = await renderTool('anniversary-manager')
  const save = screen.getByRole('button', { name: '保存纪念日' })
  await save.click()
  await expect.element(screen.getByText('请输入纪念日名称')).toBeVisible()
  await screen.getByLabelText('名称').fill(' 相识 ')
  await save.click()
  await expect.element(screen.getByText('纪念日已保存到本地')).toBeVisible()
  const stored = async () => JSON.parse((await LocalToolStateStore.read('countdown_anniversaries')) ?? '')
  expect(await stored()).toMatchObject([{ title: '相识', date: '2026-12-30T09:05:07.000', category: '纪念日' }])

  await screen.getByRole('button', { name: /^相识 就是今天/ }).click()
  await screen.getByRole('dialog').getByLabelText('日期').fill('2027-01-02')
  await screen.getByRole('button', { name: '保存', exact: true }).click()
  await expect.element(screen.getByText('相识｜2027-01-02｜纪念日｜还有 3 天')).toBeVisible()

  await screen.getByRole('button', { name: '相识：更多操作' }).click()
  await screen.getByRole('menuitem', { name: '删除' }).click()
  await screen.getByRole('button', { name: '删除', exact: true }).click()
  await expect.element(screen.getByText('已删除“相识”')).toBeVisible()
  expect(await stored()).toEqual([])
})

test('the next festival is marked by its nearness', async () => {
  const screen = await renderTool('holiday-countdown')
  await expect.element(screen.getByRole('button', { name: /^2 ?天 元旦 即将到来 1月1日 周五$/ })).toBeVisible()
  vi.setSystemTime(new Date(2027, 0, 1))
  await screen.getByRole('button', { name: '刷新节日数据' }).click()
  await expect.element(screen.getByRole('button', { name: /^0 ?天 元旦 今日 1月1日 周五$/ })).toBeVisible()
})
