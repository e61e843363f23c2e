/**
 * Writes the table of the icons that the icon search offers: `npm run icon-table`. The package that has them is too large
 * to stay installed.
 */
import { execFileSync } from 'node:child_process'
import { copyFileSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { optimize } from 'svgo'

interface PackagedIcon {
  readonly title: string
  readonly name: string
  readonly tag: readonly string[]
}

const folder = mkdtempSync(join(tmpdir(), 'tessel-'))
execFileSync('npm', ['install', '--prefix', folder, '@icon-park/svg@1.4'], { stdio: 'inherit' })
/**
 * Looks packages up from the temporary folder, as the project itself doesn't have this one.
 */
const load = createRequire(join(folder, 'package.json'))
const icons: readonly PackagedIcon[] = load('@icon-park/svg/icons.json')
const drawings: Readonly<Record<string, (options: object) => string>> = load('@icon-park/svg')
copyFileSync(join(folder, 'node_modules/@icon-park/svg/LICENSE'), 'server/online/icon_table.LICENSE.txt')
// Only now may the folder go: the modules are loaded and the licence is copied.
rmSync(folder, { recursive: true })

/**
 * Ends within the viewBox, so its size stays in the row: "0 0 48 48" leaves 48 48"> at the
 * beginning.
 */
const start = '<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" fill="none" viewBox="0 0 '
const line = 'stroke="currentColor" stroke-linecap="round" stroke-linejoin="round" stroke-width="4"'

function rowOf({ title, name, tag }: PackagedIcon): string {
  // The drawings are kept under names in another spelling: "arrow-left" is found as "ArrowLeft".
  const drawing = drawings[name.replace(/(?:^|-)(\w)/g, (_, first: string) => first.toUpperCase())]?.({ size: '48' })
  const { data } = optimize(drawing ?? '', { multipass: true })
  const row = [title.trim(), name, tag.join(' ').trim(), data.replace(start, '').replaceAll(line, '~')]
  // A row is one line of a template literal with tabs between its four fields, so none may hold a
  // tab, a line break, a backtick, a backslash or a dollar sign. The beginning has to match
  // exactly, because it is cut off here and written once for all icons.
  if (!data.startsWith(start) || /[`\\$\t\n]/.test(row.join(''))) throw new Error(`${name} doesn't fit the table`)
  return row.join('\t')
}

writeFileSync(
  'server/online/icon_table.ts',
  `// Made by \`npm run icon-table\` from IconPark, whose drawings it shortens. Its licence stands beside this file.

/** What all icons begin with. */
export const start = '${start}'

/** What "~" stands for in them. */
export const line = '${line}'

/** One icon a line: its title, its English name, words for it, and the rest of its SVG. */
export const rows = \`
${icons.map(rowOf).join('\n')}
\`
`,
)
