import { CloudSyncController } from '@/application/cloud_sync_controller'
import type { Layer, Navigator } from './navigator'

/** Counts how often each named page is shown: when it opens, and when it comes back because the one above closed. */
export function observe(navigator: Navigator): void {
  let depth = 0
  const follow = () => {
    const pages = navigator.layers.filter(({ open, over }) => open && !over)
    // A page in the place of another one isn't counted.
    if (pages.length !== depth) track(pages.at(-1))
    depth = pages.length
  }
  track(undefined)
  follow()
  navigator.addListener(follow)
}

/** Below all pages lies the home page. */
function track(page: Layer | undefined): void {
  const [route] = (page ? (page.name ?? '') : '/').split('?')
  if (route) CloudSyncController.trackEvent('page_view', { page: route, route })
}
