import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { renderTool } from '@/presentation/testing/render_tool'

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 30) })
})
afterEach(() => {
  vi.useRealTimers()
})

test('months follow the buttons, the finger, and a tap on a day of the next one', async () => {
  const screen = await renderTool('calendar')
  const month = screen.getByRole('heading', { name: /^\d+ 年/ })
  const day = (name: string) => screen.getByRole('button', { name, exact: true }).first()
  await expect.element(month).toHaveTextContent('2026 年 12 月')
  await day('下个月').click()
  await expect.element(month).toHaveTextContent('2027 年 1 月')

  await userEvent.dragAndDrop(day('1月11日'), day('1月17日'))
  await expect.element(month).toHaveTextContent('2026 年 12 月')
  await expect.element(screen.getByLabelText('公历日期')).toHaveValue('2026-12-30')

  await day('1月3日').click()
  await expect.element(month).toHaveTextContent('2027 年 1 月')
  await day('复制日期信息').click()
  await expect.element(screen.getByRole('status')).toHaveTextContent('2027-01-03 日期信息已复制')

  await day('回到今天').click()
  await expect.element(day('12月30日')).toHaveAttribute('aria-pressed', 'true')
  await day('下个月').click()
  vi.setSystemTime(new Date(2026, 11, 31))
  await expect.element(screen.getByLabelText('公历日期')).toHaveValue('2026-12-31')
  await expect.element(month).toHaveTextContent('2027 年 1 月')

  await screen.getByLabelText('公历日期').fill('1958-07-31')
  await expect.element(month).toHaveTextContent('1958 年 7 月')
  await expect.element(screen.getByText('戊戌年（狗）六月十五')).toBeVisible()
})

test('the arrow keys go from day to day, also into the next month', async () => {
  const screen = await renderTool('calendar')
  const focused = () => document.activeElement?.getAttribute('aria-label')
  await screen.getByRole('button', { name: '下个月' }).click()
  await screen.getByRole('button', { name: '上个月' }).click()
  await userEvent.keyboard('{Tab}{Tab}')
  expect(focused()).toBe('12月30日')
  await userEvent.keyboard('{ArrowRight}{ArrowDown}')
  expect(focused()).toBe('1月7日')
  await expect.element(screen.getByLabelText('公历日期')).toHaveValue('2027-01-07')
  await userEvent.keyboard('{PageUp}')
  expect(focused()).toBe('12月7日')
})
