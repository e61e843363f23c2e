import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

/** Lowest first: a layer imports only itself and what stands before it. */
const layers = ['core', 'domain', 'platform', 'data', 'analytics', 'application', 'presentation']

const files = ['src', 'server']
  .flatMap((root) => readdirSync(root, { recursive: true, encoding: 'utf8' }).map((file) => join(root, file)))
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
  .map((file) => file.replaceAll('\\', '/'))

const known = new Set(files)

/** The file that `file` means by a path; undefined for a package. */
function fileOf(path: string, file: string): string | undefined {
  const place = path.startsWith('.') ? join(file, '..', path) : path.startsWith('@/') && path.replace('@', 'src')
  if (!place) return undefined
  return [place, `${place}.ts`, `${place}.tsx`]
    .map((name) => name.replaceAll('\\', '/'))
    .find((name) => known.has(name))
}

/** Every import of the app's own code: the file that has it, and the one it names. */
const imports = files.flatMap((file) =>
  [...readFileSync(file, 'utf8').matchAll(/(?:from|import)\s*(\(?)'([^']+)'/g)].flatMap(([, isLate, path = '']) => {
    const named = fileOf(path, file)
    return named ? [{ file, named, isLate: Boolean(isLate) }] : []
  }),
)

test('imports point one way', () => {
  const layerOf = (file: string) => (file.startsWith('src/') ? layers.indexOf(file.split('/')[1] ?? '') : -1)
  expect(imports.filter(({ file, named }) => layerOf(file) >= 0 && layerOf(named) > layerOf(file))).toEqual([])
})

test('the server takes only what knows nothing of pages, and the app nothing of the server', () => {
  const pages = /^src\/(analytics|application|presentation)\//
  const wrong = ({ file, named }: { file: string; named: string }) =>
    file.startsWith('server/') ? pages.test(named) : named.startsWith('server/')
  expect(imports.filter(wrong)).toEqual([])
})

test('no file imports itself by way of others', () => {
  const early = imports.filter(({ isLate }) => !isLate)
  const done = new Set<string>()
  const circles: string[] = []
  const follow = (file: string, way: readonly string[]) => {
    if (way.includes(file)) circles.push([...way.slice(way.indexOf(file)), file].join(' → '))
    if (done.has(file)) return
    done.add(file)
    for (const { named } of early.filter((each) => each.file === file)) follow(named, [...way, file])
  }
  for (const file of files) follow(file, [])
  expect(circles).toEqual([])
})

/** What works for all families, though it stands among their folders. */
const shared = ['presentation/pages/tools/frame/', 'domain/services/media/', 'platform/workers/images/picture_worker']

test('no family of tools imports from another', () => {
  const familyOf = (path: string) =>
    /(?:domain\/services|platform\/workers|presentation\/pages\/tools)\/([a-z]+)\//.exec(path)?.[1]
  const across = imports.filter(({ file, named }) => {
    const [from, to] = [familyOf(file), familyOf(named)]
    return from && from !== 'frame' && to && from !== to && !shared.some((place) => named.startsWith(`src/${place}`))
  })
  expect(across).toEqual([])
})
