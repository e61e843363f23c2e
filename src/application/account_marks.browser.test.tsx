import { beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { ToolFavoriteButton } from '@/presentation/pages/tools/frame/tool_actions'
import { AuthSessionController } from './auth_session_controller'
import { CloudSyncController } from './cloud_sync_controller'
import { FavoriteToolsController } from './favorite_tools_controller'
import { forgetAccount } from './forget_account'
import { PrivateValue } from './private_value'
import { RecentToolsController } from './recent_tools_controller'
import { ToolRatingController } from './tool_rating_controller'

const tool = 'json-formatter'
const shown = () => [
  FavoriteToolsController.contains(tool),
  RecentToolsController.ids.includes(tool),
  ToolRatingController.ratingFor(tool),
]
/** Without waiting for the cloud, which never answers here. */
const signIn = (account: string) => void CloudSyncController.connect(`token of ${account}`, account)

beforeEach(() => {
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
})

test('who signs in sees own marks from the first moment, and changes no others', async () => {
  await FavoriteToolsController.toggle(tool)
  signIn('a')
  await Promise.all([RecentToolsController.record(tool), ToolRatingController.rate(tool, 5)])
  await CloudSyncController.disconnect()
  expect(shown()).toEqual([true, true, 5])

  signIn('b')
  expect(shown()).toEqual([false, false, 0])
  await ToolRatingController.rate(tool, 2)
  signIn('a')
  expect(shown()).toEqual([true, true, 5])
  signIn('b')
  expect(shown()).toEqual([false, false, 2])
})

test('of a deleted account nothing is left on the device', async () => {
  signIn('c')
  await FavoriteToolsController.toggle(tool)
  await Promise.all([RecentToolsController.record(tool), ToolRatingController.rate(tool, 4)])
  await CloudSyncController.disconnect()
  await forgetAccount()
  expect(shown()).toEqual([false, false, 0])
  await RecentToolsController.record(tool)
  signIn('c')
  expect(shown()).toEqual([false, false, 0])
  signIn('a')
  expect(shown()).toEqual([true, true, 5])
})

test('a tap on the last user’s star takes none from the one who then signs in', async () => {
  signIn('b')
  await FavoriteToolsController.toggle(tool)
  signIn('a')
  await CloudSyncController.disconnect()
  vi.spyOn(AuthSessionController, 'ensureLoginForAction').mockImplementation(async () => {
    signIn('b')
    return true
  })
  const item = ToolRegistry.findById(tool)
  if (!item) throw new Error('not in the catalog')
  const screen = await render(<ToolFavoriteButton tool={item} iconSize={21} />)
  const remove = vi.spyOn(FavoriteToolsController, 'toggle')
  await screen.getByRole('button', { name: '取消收藏' }).click()
  expect(remove).not.toHaveBeenCalled()
  expect(shown()[0]).toBe(true)
})

test('what people write is shown to its owner alone, and is never another’s', async () => {
  const notes = new PrivateValue<readonly string[]>('vantor_todos', { empty: [], decode: JSON.parse })
  const seenBy = async (account?: string) => {
    if (account) signIn(account)
    else await CloudSyncController.disconnect()
    await notes.loaded
    return notes.value
  }
  await seenBy('a')
  await notes.update(() => ['of a'])
  expect(await seenBy()).toEqual([])
  expect(await seenBy('b')).toEqual([])
  await notes.update(() => ['of b'])
  expect(await seenBy('a')).toEqual(['of a'])
  // The pages of these were never opened.
  const unopened = ['vantor_ledger', 'vantor_ledger_unreadable', 'vantor_habits_b']
  for (const name of unopened) await LocalToolStateStore.write(name, '[]')

  // What is deleted with the first account takes nothing from the others.
  await seenBy()
  await forgetAccount()
  expect(await seenBy('b')).toEqual(['of b'])
  expect(await seenBy('a')).toEqual([])
  expect(await Promise.all(unopened.map(LocalToolStateStore.read))).toEqual([undefined, undefined, '[]'])
})
