import { expect, test, vi } from 'vitest'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import * as AnalyticsNavigatorObserver from './analytics_navigator_observer'
import { Navigator } from './navigator'

test('a named page counts when it opens and when it comes back, others and dialogs do not', () => {
  const track = vi.spyOn(CloudSyncController, 'trackEvent').mockResolvedValue()
  const navigator = new Navigator()
  AnalyticsNavigatorObserver.observe(navigator)
  navigator.push('page', '/tool/json-formatter?from=home')
  navigator.show(() => 'dialog')
  navigator.pop()
  navigator.push('page')
  navigator.pop()
  navigator.replace('page', '/auth/register')
  navigator.pop()
  expect(track.mock.calls.map(([name, properties]) => [name, properties?.route])).toEqual([
    ['page_view', '/'],
    ['page_view', '/tool/json-formatter'],
    ['page_view', '/tool/json-formatter'],
    ['page_view', '/'],
  ])
})
