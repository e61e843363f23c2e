import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { doubleTap } from '@/presentation/testing/double_tap'
import { putAway } from '@/presentation/testing/put_away'
import { renderTool } from '@/presentation/testing/render_tool'
import { systemBack } from '@/presentation/testing/system_back'

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 30, 9, 5, 7) })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const stored = async (key: string) => JSON.parse((await LocalToolStateStore.read(key)) ?? 'null')

test('a habit is checked for today and for another day, renamed, cleared and removed', async () => {
  const persist = vi.spyOn(navigator.storage, 'persist')
  const screen = await renderTool('habit-tracker')
  const add = screen.getByRole('button', { name: '添加习惯' })
  await add.click()
  await expect.element(screen.getByText('请输入习惯名称')).toBeVisible()
  await screen.getByLabelText('习惯名称').fill(' 早起 ')
  await add.click()
  expect(persist).toHaveBeenCalledOnce()
  await screen.getByRole('button', { name: /^早起 0次/ }).click()
  // The label around it takes the tap.
  await screen.getByText('周日').click({ force: true })
  await expect.element(screen.getByText('12月27日打卡')).toBeVisible()
  await screen.getByRole('button', { name: /^早起 1次/ }).click()
  await expect.element(screen.getByText('12月27日完成 1 / 1 ✓ 早起')).toBeVisible()
  expect(await stored('vantor_habits')).toMatchObject([{ name: '早起', checkedDates: ['2026-12-27', '2026-12-30'] }])

  await screen.getByText('待办', { exact: true }).click()
  await expect.element(screen.getByText('当前“未完成”列表为空。')).toBeVisible()
  await screen.getByText('全部', { exact: true }).click()

  await screen.getByRole('button', { name: '早起：更多操作' }).click()
  await screen.getByRole('menuitem', { name: '编辑习惯' }).click()
  const name = screen.getByRole('dialog').getByLabelText('习惯名称')
  await name.fill(' ')
  await expect.element(screen.getByRole('button', { name: '保存' })).toBeDisabled()
  await name.fill('晨跑')
  // A tap beside the dialog.
  screen.getByRole('dialog').element().parentElement?.click()
  await systemBack()
  await screen.getByRole('button', { name: '留下' }).click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByRole('button', { name: /^晨跑 2次/ })).toBeVisible()

  await screen.getByRole('button', { name: '清除打卡' }).click()
  await screen.getByRole('button', { name: '清除', exact: true }).click()
  await screen.getByRole('button', { name: /^晨跑 0次/ }).click({ button: 'right' })
  await screen.getByRole('menuitem', { name: '删除习惯' }).click()
  await screen.getByRole('button', { name: '删除', exact: true }).click()
  await expect.element(screen.getByText('还没有习惯，先从一个容易坚持的小目标开始。')).toBeVisible()
})

test('a double tap among those still to do checks one habit, and not the next that moves up', async () => {
  const { habits } = await import('./habit_tracker_tool_page')
  await habits.update(() => ['早起', '喝水'].map((name, id) => ({ id, name, checkedDates: [] })))
  const screen = await renderTool('habit-tracker')
  await screen.getByText('待办', { exact: true }).click()
  const first = screen.getByRole('button', { name: /^早起 0次/ })
  first.element().scrollIntoView({ block: 'center' })
  await doubleTap(first)
  await expect.element(screen.getByText('今日完成 1 / 2 ✓ 早起 ○ 喝水')).toBeVisible()
})

test('a to-do is ticked off, moved to another category and found there', async () => {
  const screen = await renderTool('todo-list')
  await screen.getByLabelText('待办内容').fill('写周报')
  await doubleTap(screen.getByRole('button', { name: '添加待办' }))
  await expect.element(screen.getByText('已添加到清单末尾')).toBeVisible()
  await screen.getByRole('checkbox', { name: '完成：写周报' }).click()
  await expect.element(screen.getByText('已完成 1 / 1')).toBeVisible()

  await screen.getByRole('button', { name: /^写周报 工作/ }).click()
  await screen.getByRole('dialog').getByText('其他').click()
  await screen.getByRole('button', { name: '保存' }).click()
  await expect.element(screen.getByText('✓ [其他] 写周报')).toBeVisible()
  await screen.getByRole('radiogroup', { name: '显示的分类' }).getByText('学习').click()
  await expect.element(screen.getByText('“学习”分类暂无事项。')).toBeVisible()
  expect(await stored('vantor_todos')).toMatchObject([{ title: '写周报', category: '其他', completed: true }])
})

test('a ledger that cannot be read or written loses no record', async () => {
  await LocalToolStateStore.write('vantor_ledger', '[{"id":1')
  const screen = await renderTool('simple-ledger')
  await expect.element(screen.getByText('账本读取失败，可重新记录')).toBeVisible()

  const full = vi.spyOn(LocalToolStateStore, 'update').mockRejectedValue(new Error('空间不足'))
  const save = screen.getByRole('button', { name: '保存记录' })
  await screen.getByLabelText('金额（元）').fill('30')
  await screen.getByText('交通').click()
  await save.click()
  await expect.element(screen.getByText('保存失败：空间不足')).toBeVisible()
  full.mockRestore()

  await screen.getByText('收入', { exact: true }).click()
  await screen.getByLabelText('金额（元）').fill('100')
  await screen.getByLabelText('备注（可选）').fill('年终')
  await save.click()
  await expect.element(screen.getByText('当前结余 70.00 元')).toBeVisible()
  await expect.element(screen.getByText('+¥100.00')).toBeVisible()
  await expect
    .poll(() => stored('vantor_ledger'))
    .toMatchObject([
      { amount: 100, isIncome: true, category: '工资', note: '年终' },
      { amount: 30, isIncome: false, category: '交通', createdAt: expect.stringMatching(/^2026-12-30T09:05:0/) },
    ])
  expect(await LocalToolStateStore.read('vantor_ledger_unreadable')).toBe('[{"id":1')

  await screen.getByRole('button', { name: '交通：删除记录' }).click()
  await expect.element(screen.getByText('确定删除“交通 30.00 元”吗？')).toBeVisible()
  await screen.getByRole('button', { name: '删除', exact: true }).click()
  await expect.element(screen.getByText('当前结余 100.00 元')).toBeVisible()
})

test('the oldest record of a long ledger shows its year and can still be removed', async () => {
  const { ledger } = await import('./simple_ledger_tool_page')
  const entry = { amount: 1, isIncome: false, category: '餐饮', note: '', createdAt: '2026-12-30T08:30:00.000' }
  const entries = Array.from({ length: 60 }, (_, id) => ({ ...entry, id: 60 - id }))
  await ledger.update(() => [
    ...entries,
    { ...entry, id: 0, category: '居住', amount: 99999, createdAt: '2024-12-30T08:30:00.000' },
  ])
  const screen = await renderTool('simple-ledger')
  const oldest = screen.getByRole('button', { name: '居住：删除记录' })
  await expect
    .poll(() => {
      document.querySelector('ol > li:last-child')?.scrollIntoView()
      return oldest.query()
    })
    .not.toBeNull()
  await expect.element(screen.getByText('无备注 · 2024年12月30日')).toBeVisible()
  await oldest.click()
  await screen.getByRole('button', { name: '删除', exact: true }).click()
  await expect.element(screen.getByText('当前结余 -60.00 元')).toBeInTheDocument()
})

test.each([
  ['menstrual-record', 'menstrual_records_v1', '经期记录读取失败，可重新记录'],
  ['anniversary-manager', 'countdown_anniversaries', '纪念日读取失败，可重新记录'],
])('%s says when its list cannot be read', async (tool, key, sentence) => {
  await LocalToolStateStore.write(key, '[{"id":1')
  const screen = await renderTool(tool)
  await expect.element(screen.getByText(sentence)).toBeVisible()
})

test('whose login has ended is told who sees the list', async () => {
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  const screen = await renderTool('todo-list')
  const sentence = screen.getByText('之前保存的内容，只有登录当时的账号才能看到')
  CloudSyncController.connect('token', 'a')
  await expect.poll(() => CloudSyncController.account).toBe('a')
  expect(sentence.query()).toBeNull()
  await CloudSyncController.disconnect()
  await expect.element(sentence).toBeVisible()
})

test('at midnight the habits stay with their day, and whoever comes back in the morning begins with today', async () => {
  vi.setSystemTime(new Date(2026, 11, 31, 23, 59, 59))
  const screen = await renderTool('habit-tracker')
  await expect.element(screen.getByText('今日打卡')).toBeVisible()
  vi.setSystemTime(new Date(2027, 0, 1, 0, 0, 1))
  await expect.element(screen.getByText('12月31日打卡')).toBeVisible()

  putAway(new Date(2027, 0, 1, 0, 5), new Date(2027, 0, 1, 0, 6))
  await expect.element(screen.getByRole('radio', { name: '周四 31' })).toBeChecked()
  putAway(new Date(2027, 0, 1, 0, 10), new Date(2027, 0, 1, 7))
  await expect.element(screen.getByRole('radio', { name: '今天 1' })).toBeChecked()
  putAway(new Date(2027, 0, 1, 23, 59), new Date(2027, 0, 2, 0, 1))
  await expect.element(screen.getByRole('radio', { name: '今天 2' })).toBeChecked()
})

test('a new entry begins with today, also on a page left open yesterday, unless it is half written', async () => {
  const screen = await renderTool('anniversary-manager')
  const date = screen.getByLabelText('日期', { exact: true })
  await expect.element(date).toHaveValue('2026-12-30')
  putAway(new Date(2026, 11, 30, 22), new Date(2026, 11, 31, 8))
  await expect.element(date).toHaveValue('2026-12-31')
  await screen.getByLabelText('名称').fill('跨年')
  putAway(new Date(2026, 11, 31, 22), new Date(2027, 0, 1, 8))
  await expect.element(date).toHaveValue('2026-12-31')
})

test('a focus during which the phone slept counts once, for the day on which it ended', async () => {
  vi.setSystemTime(new Date(2026, 11, 30, 23, 30))
  const screen = await renderTool('pomodoro-focus')
  const start = screen.getByRole('button', { name: '开始专注' })
  await expect.element(start).toBeVisible()
  await doubleTap(start)
  vi.setSystemTime(new Date(2026, 11, 30, 23, 40))
  await expect.element(screen.getByRole('timer')).toHaveTextContent(/^15:00|14:5\d$/)
  await screen.getByRole('button', { name: '暂停专注' }).click()
  vi.setSystemTime(new Date(2026, 11, 30, 23, 41))
  await screen.getByRole('button', { name: '继续专注' }).click()

  vi.setSystemTime(new Date(2026, 11, 31, 0, 10))
  await expect.element(screen.getByRole('status').getByText('本轮专注已完成')).toBeVisible()
  await expect.element(screen.getByText('25 分钟 · 1 轮')).toBeVisible()
  expect(await stored('vantor_pomodoro_settings')).toEqual({
    minutes: 25,
    theme: 0,
    stats: { totalSessions: 1, totalMinutes: 25, dailySessions: { '2026-12-30': 1 } },
  })
  await screen.getByRole('button', { name: '重新开始' }).click()
  await expect.element(screen.getByRole('button', { name: '开始专注' })).toBeVisible()
})

test('a coin lands once, also when it is thrown twice, and is remembered', async () => {
  const screen = await renderTool('coin-flip')
  await screen.getByRole('button', { name: '抛一次' }).click()
  await expect.element(screen.getByRole('button', { name: '硬币翻转中' })).toBeDisabled()
  await expect.element(screen.getByText('累计 1 次，本地自动保存')).toBeVisible()
  expect(await stored('coin_flip_history_v2')).toEqual([
    { front: expect.any(Boolean), time: expect.stringContaining('2026-12-30T09:05:0') },
  ])
  await screen.getByRole('button', { name: '清空记录' }).click()
  await screen.getByRole('button', { name: '清空', exact: true }).click()
  await expect.element(screen.getByText('点击按钮，交给运气决定')).toBeVisible()
  await expect.element(screen.getByText('暂无记录，试着抛一次吧')).toBeVisible()
})

test('each match keeps its score, from the first quick taps on', async () => {
  const screen = await renderTool('scoreboard')
  const plus = screen.getByRole('button', { name: '主队加 1 分' })
  await expect.element(plus).toBeVisible()
  await doubleTap(plus)
  await screen.getByRole('button', { name: '修改队名：客队' }).click()
  await screen.getByRole('dialog').getByLabelText('队伍名称').fill('十三个字的队名实在是太长啦')
  await expect.element(screen.getByRole('button', { name: '保存' })).toBeDisabled()
  await screen.getByRole('dialog').getByLabelText('队伍名称').fill(' 蓝队 ')
  await screen.getByRole('button', { name: '保存' }).click()
  await screen.getByRole('button', { name: '蓝队加 1 分' }).click()
  await screen.getByRole('button', { name: '蓝队加 1 分' }).click()
  await screen.getByRole('button', { name: '蓝队减 1 分' }).click()
  await expect.element(screen.getByText('主队 2 : 1 蓝队')).toBeVisible()

  await doubleTap(screen.getByRole('button', { name: '新增一场' }))
  await expect.element(screen.getByText('已新增第 2 场')).toBeInTheDocument()
  await expect.element(screen.getByText('主队 0 : 0 客队')).toBeVisible()
  await screen.getByText('第 1 场').click()
  await screen.getByRole('button', { name: '重置本场' }).click()
  await screen.getByRole('button', { name: '重置', exact: true }).click()
  await expect.element(screen.getByText('主队 0 : 0 蓝队')).toBeVisible()
})
