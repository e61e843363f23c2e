import { readdirSync, readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { expect, test } from 'vitest'

/** Lowest first: a layer imports only itself and what stands before it. */
const layers = ['core', 'domain', 'platform', 'data', 'analytics', 'application', 'presentation', 'features']

test('imports point one way', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .map((file) => file.replaceAll('\\', '/'))
  const upward = files.flatMap((file) => {
    const [from = ''] = file.split('/')
    const imports = [...readFileSync(join('src', file), 'utf8').matchAll(/(?:from|import)\s*\(?'([^']+)'/g)]
    return imports
      .map(([, path = '']) => (path.startsWith('.') ? relative('.', join(file, '..', path)) : path.replace(/^@\//, '')))
      .filter((path) => layers.indexOf(path.split('/')[0] ?? '') > layers.indexOf(from) && layers.includes(from))
      .map((path) => `${file} → ${path}`)
  })
  expect(upward).toEqual([])
})
