// Collects the shapes of the icons that the catalog and the shell name, so that the first page carries these and no others.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { optimize } from 'svgo'

const target = 'src/presentation/design_system/tool_icons.ts'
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
const sources = files.filter((file) => /\.(tsx?|json)$/.test(file) && file !== target)
const names = sources.flatMap((file) => readFileSync(file, 'utf8').match(/(?<=['"])[a-z0-9_]+_rounded(?=['"])/g) ?? [])
const lines = [...new Set(names)].sort().map((name) => `  ${name}: '${shapeOf(name)}',`)

writeFileSync(
  target,
  `// Made by \`npm run icons\` from the icons that the sources name.

/** The shape of each icon, drawn on a square of 24. */
// biome-ignore format: one icon a line
export const toolIcons: Readonly<Record<string, string>> = {
${lines.join('\n')}
}
`,
)
