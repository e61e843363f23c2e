import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import { root } from './run.js'

/** Texts of packages that come without one, under the package's name with a plus for its slash. */
const kept = join(root, 'scripts', 'licences')

const named = /^## (\S+) - \d.*\n+(?=## \S+ - \d|(?![\s\S]))/gm

function textOf(name: string): string {
  const file = join(kept, `${name.replace('/', '+')}.txt`)
  if (existsSync(file)) return readFileSync(file, 'utf8')
  throw new Error(`The package ${name} comes without the text of its licence: put it into ${file}`)
}

/** What the list of the packages' licences doesn't know of, by what the app holds of it. */
function others(): [title: string, file: string][] {
  const tables = readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.LICENSE.txt'))
    .map((file): [string, string] => [`The data in src/${file.replace('.LICENSE.txt', '.ts')}`, join('src', file)])
  // The WebP encoder holds code of others, whose licence lies deeper in the package than the list looks.
  return [...tables, ['The codec in @jsquash/webp', 'node_modules/@jsquash/webp/codec/LICENSE.codec.md']]
}

/** Completes the built app's list of licences. A package whose text is nowhere ends the build. */
export const licences: Plugin = {
  name: 'licences',
  apply: 'build',
  writeBundle({ dir = '' }) {
    const list = join(dir, 'licenses.md')
    const packages = readFileSync(list, 'utf8').replace(named, (title, name) => `${title.trim()}\n\n${textOf(name)}\n`)
    const rest = others().map(([title, file]) => `\n## ${title}\n\n${readFileSync(join(root, file), 'utf8')}`)
    writeFileSync(list, `${packages}${rest.join('')}`)
  },
}
