import { readdirSync, readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { expect, test } from 'vitest'

/** Lowest first: a layer imports only itself and what stands before it. */
const layers = ['core', 'domain', 'platform', 'data', 'analytics', 'application', 'presentation', 'features']

/** Every import of the app's own code: the file that has it, and the one it names. */
const imports = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
  .map((file) => file.replaceAll('\\', '/'))
  .flatMap((file) =>
    [...readFileSync(join('src', file), 'utf8').matchAll(/(?:from|import)\s*\(?'([^']+)'/g)].map(([, path = '']) => ({
      file,
      path: path.startsWith('.') ? relative('.', join(file, '..', path)) : path.replace(/^@\//, ''),
    })),
  )

test('imports point one way', () => {
  const layerOf = (path: string) => layers.indexOf(path.split('/')[0] ?? '')
  expect(imports.filter(({ file, path }) => layerOf(file) >= 0 && layerOf(path) > layerOf(file))).toEqual([])
})

/** What works for all families, though it stands among their folders. */
const shared = ['presentation/pages/tools/frame/', 'domain/services/media/', 'platform/workers/images/picture_worker']

test('no family of tools imports from another', () => {
  const familyOf = (path: string) =>
    /(?:domain\/services|platform\/workers|presentation\/pages\/tools)\/([a-z]+)\//.exec(path)?.[1]
  const across = imports.filter(({ file, path }) => {
    const [from, to] = [familyOf(file), familyOf(path)]
    return from && from !== 'frame' && to && from !== to && !shared.some((place) => path.startsWith(place))
  })
  expect(across).toEqual([])
})
