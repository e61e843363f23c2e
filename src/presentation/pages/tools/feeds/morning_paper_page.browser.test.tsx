import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playOnlineService } from '@/presentation/testing/online_service'
import { putAway } from '@/presentation/testing/put_away'
import { renderTool } from '@/presentation/testing/render_tool'
import { fileSavedBy } from '@/presentation/testing/saved_file'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 28, 9) }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const first = '/ext/news1/toolman/getMiniNews'
const second = '/ext/news2/api/v2/config/android/morningPaper'
const at = new Date(2026, 11, 28, 8).getTime()
const paper = (name: string, kept: boolean, news = [`${name}的新闻`], date = '2026-12-28') => ({
  body: { data: { date, news, weiyu: '早安' } },
  source: { name, at, kept },
})

test.each([
  ['the first line', { [first]: () => paper('甲', false), [second]: () => paper('乙', false) }, '甲', '今日早报已更新'],
  [
    'the second, which is newer',
    { [first]: () => paper('甲', true), [second]: () => paper('乙', false) },
    '乙',
    '已通过备用线路更新',
  ],
  [
    'the second, while the first still has yesterday’s',
    { [first]: () => paper('甲', false, undefined, '2026-12-27'), [second]: () => paper('乙', false) },
    '乙',
    '已通过备用线路更新',
  ],
  [
    'yesterday, and says so',
    { [first]: () => paper('甲', false, undefined, '2026-12-27') },
    '甲',
    '今天的早报还没有出来，这是 2026-12-27 的',
  ],
  ['what was kept', { [first]: () => paper('甲', true) }, '甲', '暂时连不上来源，这是 12月28日 08:00 的内容'],
])('the paper is from %s', async (_what, answers, name, notice) => {
  playOnlineService(answers)
  const screen = await renderTool('morning-paper')
  await expect.element(screen.getByText(notice)).toBeVisible()
  await expect.element(screen.getByRole('listitem')).toHaveTextContent(`1${name}的新闻`)
  await expect.element(screen.getByText(`来源：${name} · 12月28日 08:00`)).toBeVisible()
})

test('without any news it says why, and a paper that is there stays', async () => {
  const answers = { [first]: () => paper('甲', false, []) }
  playOnlineService(answers)
  const screen = await renderTool('morning-paper')
  await expect.element(screen.getByText('加载失败：暂时连不上来源，请稍后重试')).toBeVisible()
  await expect.element(screen.getByRole('button', { name: '复制全文' })).toBeDisabled()

  answers[first] = () => paper('甲', false)
  await screen.getByRole('button', { name: '刷新早报' }).click()
  await expect.element(screen.getByRole('listitem')).toBeVisible()
  answers[first] = () => paper('甲', false, [])
  await screen.getByRole('button', { name: '刷新早报' }).click()
  await expect.element(screen.getByText(/^加载失败/)).toBeVisible()
  await expect.element(screen.getByRole('listitem')).toBeVisible()
})

test('whoever comes back in the morning finds the new paper', async () => {
  const answers = { [first]: () => paper('甲', false) }
  playOnlineService(answers)
  const screen = await renderTool('morning-paper')
  await expect.element(screen.getByText('2026-12-28', { exact: true })).toBeVisible()
  answers[first] = () => paper('甲', false, undefined, '2026-12-29')
  putAway(new Date(2026, 11, 28, 23), new Date(2026, 11, 29, 7))
  await expect.element(screen.getByText('2026-12-29', { exact: true })).toBeVisible()
})

test('the whole paper is copied as a text and saved as a picture', async () => {
  playOnlineService({ [first]: () => paper('甲', false, ['一', '二']) })
  const copy = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const screen = await renderTool('morning-paper')
  await screen.getByRole('button', { name: '复制全文' }).click()
  await expect.poll(() => copy).toHaveBeenCalledWith('2026-12-28 60秒早报\n一\n二\n\n早安')

  vi.unstubAllGlobals()
  const file = await fileSavedBy(screen.getByRole('button', { name: '导出图片' }))
  expect([file.name, file.type]).toEqual([expect.stringMatching(/^morning-paper-\d{13}\.png$/), 'image/png'])
  await expect.element(screen.getByText(/^早报长图已导出到 /)).toBeVisible()
})
