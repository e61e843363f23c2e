import type { PageReport } from '@/service_worker'
import { whenAtRest } from './when_idle'

/** Keeps the app on this device, so that it opens without a network. */
export function workOffline(): void {
  // Browsers have none on pages that aren't secure.
  const workers: ServiceWorkerContainer | undefined = navigator.serviceWorker
  if (!workers) return
  const isBuilt = import.meta.env.PROD
  whenAtRest(() => (isBuilt ? keepApp(workers) : forgetApp(workers)).catch(console.debug))
}

async function keepApp(workers: ServiceWorkerContainer): Promise<void> {
  workers.addEventListener('controllerchange', () => report(workers))
  await workers.register('/service_worker.js')
  report(workers)
}

function report({ controller }: ServiceWorkerContainer): void {
  const loaded = performance.getEntriesByType('resource').map(({ name }) => name)
  controller?.postMessage({
    // This code is part of it.
    script: import.meta.url,
    loaded: loaded.filter((url) => url.startsWith(location.origin)),
  } satisfies PageReport)
}

/** The development server may stand where the built app was served before. */
async function forgetApp(workers: ServiceWorkerContainer): Promise<void> {
  for (const registration of await workers.getRegistrations()) await registration.unregister()
}
