import { expect, onTestFinished, test, vi } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { doubleTap } from '@/presentation/testing/double_tap'
import { putAway } from '@/presentation/testing/put_away'
import { renderTool } from '@/presentation/testing/render_tool'

test('an answer belongs to its question, and can be copied and looked into', async () => {
  const screen = await renderTool('loan-calculator')
  const compute = screen.getByRole('button', { name: '开始计算' })
  await compute.click()
  await expect.element(screen.getByText('请输入贷款金额')).toBeVisible()
  await screen.getByLabelText('贷款金额').fill('１00,000')
  await screen.getByLabelText('年利率').fill('6')
  await compute.click()
  await expect.element(screen.getByText('每月还款 8,606.64 元')).toBeVisible()
  await screen.getByRole('button', { name: '查看明细' }).click()
  await expect.element(screen.getByRole('cell', { name: '8,106.64' })).toBeVisible()
  await screen.getByRole('button', { name: '导出 CSV' }).click()
  await expect.element(screen.getByText(/已导出到 .*loan-schedule.csv/)).toBeVisible()
  await screen.getByLabelText('年利率').fill('7')
  await expect.element(screen.getByText('每月还款 8,606.64 元')).not.toBeInTheDocument()
})

test('keys write where the caret is', async () => {
  const screen = await renderTool('scientific-calculator')
  const sum = screen.getByLabelText('算式')
  await sum.fill('2+1000)')
  const field = sum.element()
  if (field instanceof HTMLInputElement) field.setSelectionRange(2, 2)
  await screen.getByRole('button', { name: 'lg' }).click()
  await expect.element(sum).toHaveValue('2+lg(1000)')
  await screen.getByRole('button', { name: '开始计算' }).click()
  await expect.element(screen.getByText('5', { exact: true })).toBeVisible()
})

test('the wheel stops where its seed says', async () => {
  const screen = await renderTool('lucky-wheel')
  await screen.getByLabelText('随机种子（可选）').fill('7')
  const stops: string[] = []
  for (const _ of [1, 2]) {
    await screen.getByRole('button', { name: '转动转盘' }).click()
    await expect.element(screen.getByText('随机种子', { exact: true })).toBeVisible()
    stops.push(
      screen
        .getByText(/^(火锅|烧烤|面条|米饭|饺子|沙拉)$/)
        .last()
        .element().textContent ?? '',
    )
  }
  expect(stops[0]).toBe(stops[1])
})

test('a list and who was drawn from it are still there after a look at the wheel', async () => {
  const screen = await renderTool('random-lottery')
  await screen.getByRole('textbox').first().fill('甲\n乙')
  await screen.getByRole('button', { name: '开始抽奖' }).click()
  await expect.element(screen.getByText('第 1 位')).toBeVisible()
  await screen.getByText('幸运转盘').click()
  await expect.element(screen.getByRole('button', { name: '转动转盘' })).toBeVisible()
  await screen.getByText('名单抽奖').click()
  await expect.element(screen.getByRole('textbox').first()).toHaveValue('甲\n乙')
  await expect.element(screen.getByText('第 1 位')).toBeVisible()
})

test('who looks at the page of yesterday again sees the week of today', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 0, 1, 21) })
  onTestFinished(() => void vi.useRealTimers())
  const screen = await renderTool('pregnancy-calculator')
  await screen.getByLabelText('末次月经第一天').fill('2026-06-15')
  await screen.getByRole('button', { name: '开始计算' }).click()
  await expect.element(screen.getByText('孕 28 周 4 天 · 孕晚期', { exact: true })).toBeVisible()
  putAway(new Date(2027, 0, 1, 22), new Date(2027, 0, 2, 8))
  await expect.element(screen.getByText('孕 28 周 5 天 · 孕晚期', { exact: true })).toBeVisible()
})

test('cycle records are stored by day and refuse an overlap', async () => {
  const screen = await renderTool('menstrual-record')
  const save = screen.getByRole('button', { name: '保存记录' })
  await screen.getByLabelText('开始日期').fill('2026-03-01')
  await screen.getByLabelText('结束日期（可选）').fill('2026-03-05')
  await doubleTap(save)
  await expect.element(screen.getByText('2026-03-01 至 2026-03-05 · 5 天')).toBeVisible()
  await screen.getByLabelText('开始日期').fill('2026-03-04')
  await save.click()
  await expect.element(screen.getByText('这几天已经有记录了')).toBeVisible()
  expect(await LocalToolStateStore.read('menstrual_records_v1')).toBe('[{"start":"2026-03-01","end":"2026-03-05"}]')
})
