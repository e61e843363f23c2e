import { expect, test, vi } from 'vitest'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { ShellTabs } from './shell_tabs'

test('a tab counts as a page when the user chooses it, not when a link or a setting opens it', () => {
  const track = vi.spyOn(CloudSyncController, 'trackEvent').mockResolvedValue()
  ShellTabs.show('favorites')
  ShellTabs.choose('favorites')
  ShellTabs.choose('profile')
  expect(track.mock.calls).toEqual([['page_view', { page: 'profile', route: '/?tab=profile' }]])
})
