import type { Plugin, Rolldown } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import type { AppFile } from '../src/service_worker'

/** A file that only its own tool needs comes in advance up to this size; one shared by ten tools may have ten times that. */
const mostBytesForOneTool = 150_000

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
        const isToolPage = (id: string) =>
          this.getModuleInfo(id)?.dynamicImporters.some((by) => by.endsWith('/pages.ts'))
        users = countUsers(bundle, (chunk) => isToolPage(chunk.facadeModuleId ?? '') === true)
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
        globPatterns: ['built/*'],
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
function countUsers(bundle: Rolldown.OutputBundle, isToolPage: (chunk: Rolldown.OutputChunk) => boolean) {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')

  /** All chunks that these may load, up to the borders. */
  const reachedFrom = (starts: readonly Rolldown.OutputChunk[], isBorder: (chunk: Rolldown.OutputChunk) => boolean) => {
    const found = new Set(starts)
    for (const { imports, dynamicImports } of found) {
      for (const name of [...imports, ...dynamicImports]) {
        const next = bundle[name]
        if (next?.type === 'chunk' && !isBorder(next)) found.add(next)
      }
    }
    return found
  }

  const users = new Map<string, number>()
  const count = (needed: Iterable<Rolldown.OutputChunk>, tools: number) => {
    for (const { fileName, viteMetadata } of needed) {
      for (const file of [fileName, ...(viteMetadata?.importedCss ?? [])])
        users.set(file, (users.get(file) ?? 0) + tools)
    }
  }
  const shell = reachedFrom(
    chunks.filter(({ isEntry }) => isEntry),
    isToolPage,
  )
  count(shell, Infinity)
  for (const page of chunks.filter(isToolPage)) {
    count(
      reachedFrom([page], (chunk) => shell.has(chunk) || isToolPage(chunk)),
      1,
    )
  }
  return users
}
