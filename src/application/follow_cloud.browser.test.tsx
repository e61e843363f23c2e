import { afterEach, expect, test, vi } from 'vitest'
import { dateText } from '@/core/dates'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { AppPreferencesHolder } from './app_preferences_controller'
import { CloudSyncController } from './cloud_sync_controller'
import { FavoriteToolsController } from './favorite_tools_controller'
import { RecentToolsController } from './recent_tools_controller'
import { ToolRatingController } from './tool_rating_controller'

const entries = (...ids: string[]) => ids.map((tool_id) => ({ tool_id, active: true }))
const cloud = {
  preferences: {},
  favorites: [...entries('json-formatter', 'text-sorter'), { tool_id: 'uuid-generator', active: false }],
  recent_tools: entries('uuid-generator', 'gone-tool', 'text-sorter', 'uuid-generator'),
  ratings: [
    { tool_id: 'json-formatter', rating: 4 },
    { tool_id: 'text-sorter', rating: null },
  ],
}

const refresh = () =>
  Promise.all(
    [FavoriteToolsController, RecentToolsController, ToolRatingController].map((tools) => tools.refreshFromCloud()),
  )
const shown = () => ({
  favorites: [...FavoriteToolsController.favoriteIds],
  recents: RecentToolsController.ids,
  ratings: ['json-formatter', 'text-sorter'].map((id) => ToolRatingController.ratingFor(id)),
})

afterEach(() => vi.restoreAllMocks())

test('the lists of the cloud take the place of those on the device', async () => {
  await FavoriteToolsController.toggle('aes-converter')
  await RecentToolsController.record('text-sorter')
  await ToolRatingController.rate('text-sorter', 2)
  const usedAt = RecentToolsController.entries[0]?.usedAt
  const local = shown()

  await refresh()
  expect(shown()).toEqual(local)

  vi.spyOn(CloudSyncController, 'bootstrap').mockResolvedValue(cloud)
  await refresh()
  expect(shown()).toEqual({
    favorites: ['json-formatter', 'text-sorter'],
    recents: ['uuid-generator', 'text-sorter'],
    ratings: [4, 0],
  })
  expect(RecentToolsController.entries[1]?.usedAt).toEqual(usedAt)
  expect(FavoriteToolsController.favoritedAt('aes-converter')).toBeUndefined()
})

test('lists that the user keeps out of the cloud stay as they are', async () => {
  const local = shown()
  const preferences = { syncFavorites: false, syncRecentTools: false }
  vi.spyOn(CloudSyncController, 'bootstrap').mockResolvedValue({
    ...cloud,
    preferences,
    favorites: [],
    recent_tools: [],
  })
  await refresh()
  expect(shown()).toEqual(local)
})

const daysAgo = (days: number) => dateText(new Date(Date.now() - days * 86_400_000))

test.each([
  ['nothing', undefined, [true, 0, 1]],
  ['yesterday', { showHomeSearch: false, defaultTab: 7, streakDays: 4, lastOpenDate: daysAgo(1) }, [false, 3, 5]],
  ['today', { defaultTab: 2.9, streakDays: 20000, lastOpenDate: daysAgo(0) }, [true, 2, 9999]],
  ['on the day that lies further east', { streakDays: 4, lastOpenDate: daysAgo(-1) }, [true, 0, 4]],
  ['days ago', { defaultTab: -2, streakDays: 4, lastOpenDate: daysAgo(3) }, [true, 0, 1]],
  ['a text as tab', { showHomeSearch: false, defaultTab: '1', streakDays: 4, lastOpenDate: daysAgo(1) }, [false, 0, 1]],
])('preferences stored %s', async (_, stored, expected) => {
  await LocalToolStateStore.write('app_preferences_v1', JSON.stringify(stored ?? {}))
  const preferences = new AppPreferencesHolder()
  await preferences.loadAndRecordLaunch()
  const { showHomeSearch, defaultTab, streakDays } = preferences
  expect([showHomeSearch, defaultTab, streakDays]).toEqual(expected)

  await preferences.applyRemote({ syncSettings: false, defaultTab: 1 })
  expect(preferences.defaultTab).toBe(defaultTab)
  await preferences.applyRemote({ showHomeSearch: 'no', defaultTab: 9 })
  expect([preferences.showHomeSearch, preferences.defaultTab]).toEqual([showHomeSearch, 3])
})
