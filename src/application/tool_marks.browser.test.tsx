import { expect, test, vi } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'

// Written before the controllers are there, as by an earlier run.
await LocalToolStateStore.write(
  'favorite_tool_ids_v2',
  '["case-converter","gone-tool",7,"text-sorter","uuid-generator"]',
)
await LocalToolStateStore.write(
  'favorite_tool_times_v1',
  '{"text-sorter":"2024-05-01T08:30:00.250","uuid-generator":"then"}',
)
await LocalToolStateStore.write(
  'recent_tool_ids_v1',
  '["text-sorter",{"id":"gone-tool"},{"id":"case-converter","usedAt":"2024-05-01T08:30:00.250"},"uuid-generator"]',
)
await LocalToolStateStore.write('tool_ratings_v1', '{"text-sorter":4.7,"case-converter":"3","uuid-generator":6}')

const { CloudSyncController } = await import('./cloud_sync_controller')
const { FavoriteToolsController } = await import('./favorite_tools_controller')
const { RecentToolsController, formatRecentUsageTime } = await import('./recent_tools_controller')
const { ToolRatingController } = await import('./tool_rating_controller')

const stored = async (key: string) => JSON.parse((await LocalToolStateStore.read(key)) ?? 'null')

test('favourites keep their times, and each without one gets its own', async () => {
  await FavoriteToolsController.load()
  expect([...FavoriteToolsController.favoriteIds]).toEqual(['case-converter', 'text-sorter', 'uuid-generator'])
  expect(FavoriteToolsController.favoritedAt('text-sorter')).toEqual(new Date(2024, 4, 1, 8, 30, 0, 250))
  const [first, last] = ['case-converter', 'uuid-generator'].map((id) =>
    Number(FavoriteToolsController.favoritedAt(id)),
  )
  expect(first).toBeGreaterThan(last ?? 0)
})

test('two quick taps mark and unmark a favourite', async () => {
  const taps = [FavoriteToolsController.toggle('aes-converter'), FavoriteToolsController.toggle('aes-converter')]
  expect(await Promise.all(taps)).toEqual([true, false])
  expect(FavoriteToolsController.favoritedAt('aes-converter')).toBeUndefined()

  await FavoriteToolsController.toggle('aes-converter')
  await FavoriteToolsController.remove('text-sorter')
  await FavoriteToolsController.remove('text-sorter')
  const ids = await stored('favorite_tool_ids_v2')
  expect(ids).toEqual([...ids].sort())
  expect(ids).toContain('aes-converter')
  expect(ids).not.toContain('text-sorter')
  expect((await stored('favorite_tool_times_v1'))['aes-converter']).toMatch(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}$/)
})

test('an older answer of the cloud does not change what the user decided', async () => {
  vi.spyOn(CloudSyncController, 'pullFavorites').mockResolvedValue(new Set())
  const push = vi.spyOn(CloudSyncController, 'pushFavorites')
  await Promise.all([FavoriteToolsController.toggle('json-formatter'), FavoriteToolsController.refreshFromCloud()])
  expect(push.mock.calls).toEqual([[expect.any(Set), 'json-formatter']])
  expect(push.mock.calls[0]?.[0]).toContain('json-formatter')
  vi.restoreAllMocks()
})

test('the tool opened last stands in front, and thirty are kept', async () => {
  await RecentToolsController.load()
  expect(RecentToolsController.ids).toEqual(['text-sorter', 'case-converter', 'uuid-generator'])
  expect(RecentToolsController.entries[1]?.usedAt).toEqual(new Date(2024, 4, 1, 8, 30, 0, 250))

  await RecentToolsController.record('uuid-generator')
  await RecentToolsController.record('gone-tool')
  expect(RecentToolsController.ids).toEqual(['uuid-generator', 'text-sorter', 'case-converter'])

  const { visible } = await import('@/data/catalog/tool_registry')
  const opened = visible().slice(0, 31)
  for (const { id } of opened) await RecentToolsController.record(id)
  expect(RecentToolsController.ids).toEqual(
    opened
      .slice(1)
      .reverse()
      .map(({ id }) => id),
  )
  expect((await stored('recent_tool_ids_v1')).length).toBe(30)
  await RecentToolsController.clear()
  expect(await stored('recent_tool_ids_v1')).toEqual([])
})

test.each([
  [-60, '刚刚使用'],
  [59, '刚刚使用'],
  [61 * 60, '1小时前'],
  [5 * 60, '5分钟前'],
  [30 * 3600, '昨天使用'],
  [46 * 3600, '2天前'],
  [49 * 3600, '2天前'],
])('%i seconds ago reads %s', (seconds, text) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 11, 31, 20) })
  expect(formatRecentUsageTime(new Date(Date.now() - seconds * 1000))).toBe(text)
  vi.useRealTimers()
})

test('a use of long ago reads as its day', () => {
  expect(formatRecentUsageTime(new Date(2024, 2, 7))).toBe('3/7 使用')
})

test('ratings are whole numbers from 1 to 5', async () => {
  await ToolRatingController.load()
  const ratings = () =>
    ['text-sorter', 'case-converter', 'uuid-generator'].map((id) => ToolRatingController.ratingFor(id))
  expect(ratings()).toEqual([4, 0, 0])
  await ToolRatingController.rate('text-sorter', 6)
  await ToolRatingController.rate('case-converter', 5)
  expect(ratings()).toEqual([4, 5, 0])
  await ToolRatingController.remove('text-sorter')
  expect(await stored('tool_ratings_v1')).toEqual({ 'case-converter': 5 })
})
