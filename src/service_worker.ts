/// <reference lib="webworker" />
// Keeps the app on the device, so that it opens without a network. A page comes from the server whenever that answers,
// so this worker never decides which version is seen, and a new one can take over at any time.
import { within } from '@/core/within'

declare const self: ServiceWorkerGlobalScope & { readonly __WB_MANIFEST: readonly AppFile[] }

export interface AppFile {
  readonly url: string
  /** With the app, when the device is idle, or with its first use. */
  readonly arrives: 'first' | 'idle' | 'used'
}

/** What an open page tells once it has come to rest. */
export interface PageReport {
  /** Its first script, which names its version. */
  readonly script: string
  readonly loaded: readonly string[]
}

const isPicture = (path: string) => /^\/(assets|icons)\//.test(path)
const all = self.__WB_MANIFEST.map(({ url, arrives }): [string, AppFile['arrives']] => [`/${url}`, arrives])
/** The built files of this version. Their names change with their content: those of several versions lie side by side. */
const files = new Map(all.filter(([path]) => !isPicture(path)))
/** The names of these stay when their content changes. */
const ownPictures = all.flatMap(([path]) => (isPicture(path) ? path : []))
const mostPictures = 500

/** A server on this very device answers or isn't there; others may be out of reach without a word. */
const patience = self.location.hostname === 'localhost' ? 60_000 : 1500

const openFiles = () => caches.open('files')
const openPictures = () => caches.open('pictures')
/** Which files of tools were ever asked for, by their names without the part that changes. */
const openUses = () => caches.open('uses')
const lastingName = (path: string) => path.replace(/-[\w-]{8}(?=\.\w+$)/, '')

self.addEventListener('install', (event) => event.waitUntil(install()))
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()))

let completing = Promise.resolve()
self.addEventListener('message', (event) => {
  completing = completing.then(() => complete(event.data)).catch(() => {})
  event.waitUntil(completing)
})

self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin || request.headers.has('range')) return
  if (request.mode === 'navigate') {
    if (/^\/(tool\/[\w-]+)?$/.test(pathname)) event.respondWith(newestPage(request))
  } else if (pathname.startsWith('/built/')) event.respondWith(builtFile(event))
  else if (isPicture(pathname)) event.respondWith(picture(event))
})

/** The kept page changes only when all that it starts with is here. */
async function install(): Promise<void> {
  const page = await fetch('/', { cache: 'no-cache' })
  const named = (await page.clone().text()).match(/\/built\/[\w.-]+/g)
  if (!named?.every((path) => files.has(path))) throw new Error('the server has another version by now')
  const cache = await openFiles()
  await cache.addAll(await missingIn(cache, pathsOf('first')))
  await cache.put('/', page)
  await self.skipWaiting()
}

/** The server's page, which is of the newest version, else the kept one. */
async function newestPage(request: Request): Promise<Response> {
  const answer = fetch(request)
  const inTime = await within(patience, answer).catch(() => undefined)
  if (inTime && inTime.status < 500) return inTime
  const { pathname, search } = new URL(request.url)
  if (pathname !== '/') return Response.redirect(`/#${pathname}${search}`)
  return (await (await openFiles()).match('/')) ?? answer
}

async function builtFile(event: FetchEvent): Promise<Response> {
  const { url } = event.request
  const path = new URL(url).pathname
  const cache = await openFiles()
  const kept = await cache.match(url)
  event.waitUntil(noteUses([path]))
  if (kept) return kept
  const answer = await fetch(event.request)
  if (answer.ok) event.waitUntil(cache.put(url, answer.clone()).then(() => bringNamedIn(path)))
  return answer
}

async function noteUses(paths: readonly string[]): Promise<void> {
  const names = paths.filter((path) => files.get(path) !== 'first').map(lastingName)
  if (names.length === 0) return
  const uses = await openUses()
  for (const name of await missingIn(uses, names)) await uses.put(name, new Response())
}

/** The kept picture at once; a changed one is seen the next time. */
async function picture(event: FetchEvent): Promise<Response> {
  const { url } = event.request
  const cache = await openPictures()
  const fresh = fetch(event.request).then(async (answer) => {
    // A full disk can't keep it, and it is still there to be seen.
    if (answer.ok) await cache.put(url, answer.clone()).catch(() => {})
    return answer
  })
  const kept = await cache.match(url)
  if (!kept) return fresh
  event.waitUntil(fresh.catch(() => {}))
  return kept
}

/** Brings what a page's version still lacks for a day without a network. */
async function complete({ script, loaded }: PageReport): Promise<void> {
  const [first = '', ...others] = [script, ...loaded].map((url) => new URL(url).pathname)
  if (!files.has(first)) return
  await bring(others.filter(isPicture), await openPictures())
  const itsFiles = others.filter((path) => files.has(path))
  await bringWhole(itsFiles)
  await noteUses(itsFiles)

  // A new version has other names for the tools that were used before.
  const uses = new Set(await pathsIn(await openUses()))
  const used = [...files.keys()].filter((path) => uses.has(lastingName(path)))
  await bringWhole(used.filter((path) => files.get(path) === 'idle'))
  await tidy()
  if (isMetered()) return
  await bring(ownPictures, await openPictures())
  await bring([...used, ...pathsOf('idle')])
}

/** Brings files of a tool and those that it may ask for later, such as dialogs and workers: its code names them. */
async function bringWhole(paths: readonly string[]): Promise<void> {
  for (const path of await bring(paths)) await bringNamedIn(path)
}

async function bringNamedIn(path: string): Promise<void> {
  if (!path.endsWith('.js') || files.get(path) === 'first') return
  const code = await (await (await openFiles()).match(path))?.text()
  const named = new Set(code?.match(/[\w.-]+\.(?:js|css)\b/g)?.map((name) => `/built/${name}`))
  await bringWhole([...named].filter((other) => files.get(other) === 'idle'))
}

/** Loads what isn't kept yet, a few at a time, and tells what came. */
async function bring(paths: readonly string[], into?: Cache): Promise<string[]> {
  const cache = into ?? (await openFiles())
  const missing = await missingIn(cache, paths)
  const load = async (path: string) => {
    const answer = await fetch(path, { cache: 'force-cache' })
    if (answer.ok) await cache.put(path, answer)
  }
  for (let from = 0; from < missing.length; from += 6) await Promise.all(missing.slice(from, from + 6).map(load))
  return missing
}

async function missingIn(cache: Cache, paths: readonly string[]): Promise<string[]> {
  const kept = new Set(await pathsIn(cache))
  return [...new Set(paths)].filter((path) => !kept.has(path))
}

async function pathsIn(cache: Cache): Promise<string[]> {
  return (await cache.keys()).map(({ url }) => new URL(url).pathname)
}

/** Drops the files of earlier versions, unless another page may still ask for them, and the pictures unused for longest. */
async function tidy(): Promise<void> {
  const drop = async (cache: Cache, paths: readonly string[]) => Promise.all(paths.map((path) => cache.delete(path)))
  const pages = await self.clients.matchAll({ type: 'window', includeUncontrolled: true })
  if (pages.filter(({ frameType }) => frameType !== 'nested').length <= 1) {
    const cache = await openFiles()
    const isOld = (path: string) => path !== '/' && !files.has(path)
    await drop(cache, (await pathsIn(cache)).filter(isOld))
  }
  const pictures = await openPictures()
  await drop(pictures, (await pathsIn(pictures)).slice(0, -mostPictures))
}

function isMetered(): boolean {
  const { connection } = self.navigator as { connection?: { saveData?: boolean; type?: string } }
  return connection?.saveData === true || connection?.type === 'cellular'
}

function pathsOf(arrival: AppFile['arrives']): string[] {
  return [...files].flatMap(([path, arrives]) => (arrives === arrival ? [path] : []))
}
