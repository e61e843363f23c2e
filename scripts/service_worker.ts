import type { Plugin, Rolldown } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import type { AppFile } from '../src/service_worker'

/** A file that only its own tool needs comes in advance up to this size; one shared by ten tools may have ten times that. */
const mostBytesForOneTool = 800_000

/** Builds the service worker, which is given the names of all built files and when it brings each of them. */
export function serviceWorker(): Plugin[] {
  let users: ReadonlyMap<string, number> = new Map()
  const arrival = (url: string, size: number): AppFile['arrives'] => {
    const tools = users.get(url) ?? 1
    if (tools === Infinity) return 'first'
    return size / tools <= mostBytesForOneTool ? 'idle' : 'used'
  }
  return [
    {
      name: 'users-of-files',
      apply: 'build',
      generateBundle(_, bundle) {
        users = countUsers(bundle, (id) => this.getModuleInfo(id))
      },
    },
    ...VitePWA({
      strategies: 'injectManifest',
      srcDir: 'src',
      filename: 'service_worker.ts',
      injectRegister: false,
      manifest: false,
      injectManifest: {
        rollupFormat: 'iife',
        globPatterns: ['built/*', 'assets/**/*.{avif,json}'],
        maximumFileSizeToCacheInBytes: Number.MAX_SAFE_INTEGER,
        manifestTransforms: [
          (files) => ({
            manifest: files.map(({ url, size }) => ({ url, revision: null, size, arrives: arrival(url, size) })),
          }),
        ],
      },
    }),
  ]
}

/** How many tools need a file; those that the shell needs count as needed without end. */
function countUsers(bundle: Rolldown.OutputBundle, infoOf: Rolldown.GetModuleInfo): Map<string, number> {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const modules = chunks.flatMap(({ moduleIds }) => moduleIds)
  const isToolPage = (id: string) => infoOf(id)?.dynamicImporters.some((by) => by.endsWith('/pages.ts')) === true

  /** All modules that these may load, up to the borders. */
  const reachedFrom = (starts: readonly string[], isBorder: (id: string) => boolean): Set<string> => {
    const found = new Set(starts)
    for (const id of found) {
      const { importedIds = [], dynamicallyImportedIds = [] } = infoOf(id) ?? {}
      for (const next of [...importedIds, ...dynamicallyImportedIds]) if (!isBorder(next)) found.add(next)
    }
    return found
  }

  const users = new Map<string, number>()
  const count = (needed: ReadonlySet<string>, tools: number) => {
    for (const { fileName, moduleIds, viteMetadata } of chunks) {
      if (!moduleIds.some((id) => needed.has(id))) continue
      for (const file of [fileName, ...(viteMetadata?.importedCss ?? [])]) {
        users.set(file, (users.get(file) ?? 0) + tools)
      }
    }
  }
  const entries = modules.filter((id) => infoOf(id)?.isEntry)
  const shell = reachedFrom(entries, isToolPage)
  count(shell, Infinity)
  for (const page of modules.filter(isToolPage)) {
    const isBorder = (id: string) => shell.has(id) || isToolPage(id)
    count(reachedFrom([page], isBorder), 1)
  }
  return users
}
