// Collects the shapes of the icons that the sources name: those of the first page for its own script, all for the others.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { optimize } from 'svgo'

const folder = 'src/presentation/design_system'
const { resolve } = createRequire(import.meta.url)

function shapeOf(icon: string): string {
  const module = icon.replace(/(?:^|_)(.)/g, (_, initial: string) => initial.toUpperCase())
  const source = readFileSync(resolve(`@mui/icons-material/${module}`), 'utf8')
  if (/opacity/i.test(source)) throw new Error(`${icon} has shades, which a plain shape can't show`)
  const elements = [...source.matchAll(/jsx\)\("(\w+)", \{([^}]*)\}/g)].map(([, element, properties = '']) => {
    const attributes = properties.replace(/(\w+): ("[^"]*"),?/g, '$1=$2')
    return `<${element} ${attributes}/>`
  })
  // A tenth of a unit is finer than a pixel, also in the largest header.
  const { data } = optimize(`<svg xmlns="http://www.w3.org/2000/svg">${elements.join('')}</svg>`, {
    multipass: true,
    plugins: [
      { name: 'convertShapeToPath', params: { convertArcs: true } },
      { name: 'mergePaths', params: { force: true } },
      { name: 'convertPathData', params: { floatPrecision: 1 } },
    ],
  })
  const [shape, ...others] = [...data.matchAll(/ d="([^"]*)"/g)].map((match) => match[1])
  if (!shape || others.length > 0) throw new Error(`${icon} is not one shape`)
  return shape
}

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).map((file) => join('src', file))
const sources = files.filter((file) => /(?<!_icons)\.(tsx?|json)$/.test(file))
const iconsIn = (text: string): string[] => text.match(/(?<=['"])[a-z0-9_]+_rounded(?=['"])/g) ?? []
const textOf = (file: string) => readFileSync(file, 'utf8')

const firstPage = sources.filter((file) =>
  /presentation\/(pages\/shell\/(home\/)?|routing\/|widgets\/\w+\/)\w+\.tsx?$/.test(file),
)

function write(name: string, constant: string, comment: string, icons: readonly string[]): void {
  const lines = [...new Set(icons)].sort().map((icon) => `  ${icon}: '${shapeOf(icon)}',`)
  writeFileSync(
    join(folder, name),
    `// Made by \`npm run icons\` from the icons that the sources name.

/** ${comment} */
// biome-ignore format: one icon a line
export const ${constant}: Readonly<Record<string, string>> = {
${lines.join('\n')}
}
`,
  )
}

write('first_icons.ts', 'firstIcons', 'The shapes that the first page needs.', firstPage.map(textOf).flatMap(iconsIn))
write(
  'tool_icons.ts',
  'toolIcons',
  'The shape of each icon, drawn on a square of 24.',
  sources.map(textOf).flatMap(iconsIn),
)
