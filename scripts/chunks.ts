import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

type Graph = Pick<Rolldown.PluginContext, 'getModuleInfo'>

const shared = /[\\/](@codemirror|widgets|models|frame|platform|core)[\\/]/

/** What many pages share comes in few files: dozens of small ones would each take a turn of their own. */
export const codeSplitting: Rolldown.CodeSplittingOptions = {
  groups: [
    // What loads the tools' pages needs nothing else, so it can begin before the app.
    { name: 'loader', test: /preload-helper/, priority: 5 },
    { name: 'tool_families', test: /[\\/](pages|tool_pages|tool_families)\.ts$/, priority: 4 },
    // It changes seldom, so those who come back after an update have it already.
    { name: 'react', test: /[\\/]node_modules[\\/](react|react-dom|scheduler)[\\/]/, priority: 3 },
    { name: 'index', tags: ['$initial'], priority: 2 },
    // The end of the home page has it too, and should not wait for all controls.
    { name: 'tool_lists', test: /[\\/](tool_descriptions|tool_list_tile|rating_chip)\.tsx?$/, priority: 1.8 },
    {
      name: 'shell',
      test: /[\\/]pages[\\/](shell|account)[\\/]/,
      minShareCount: 2,
      priority: 1.2,
      includeDependenciesRecursively: false,
    },
    { debugName: 'controls', name: commonPart, test: shared, minShareCount: 10, priority: 1 },
    { debugName: 'heavy parts', name: heavyPart, test: shared, minShareCount: 10 },
    { name: 'icons', test: /[\\/]icons-material[\\/]/, minShareCount: 4, priority: 1.5 },
  ],
}

const neededAtOnce = new Set(['react', 'index', 'controls', 'icons', 'editor'])

/**
 * Lets the browser compile these files whole while they load: without this line it does so function by function, and the
 * page waits. A tool that is opened by its address is there a fifth sooner.
 */
export const compiledAhead: Plugin = {
  name: 'compiled-ahead',
  apply: 'build',
  // Only now has everything else been put before the code: the line must be the first.
  writeBundle({ dir = '' }, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type !== 'chunk' || !neededAtOnce.has(file.name)) continue
      writeFileSync(join(dir, file.fileName), `//# allFunctionsCalledOnLoad\n${file.code}`)
    }
  },
}

interface Part {
  readonly name: string
  readonly from: RegExp
  readonly users: Map<string, boolean>
}

/** What most tools do without. */
const heavyParts: readonly Part[] = [
  { name: 'editor', from: /@codemirror/, users: new Map() },
  { name: 'pictures', from: /[\\/](core[\\/]pictures|platform[\\/]images)[\\/]/, users: new Map() },
  { name: 'media', from: /[\\/]platform[\\/](media|workers[\\/]audio)[\\/]/, users: new Map() },
  { name: 'archives', from: /[\\/]fflate[\\/]/, users: new Map() },
]

function heavyPart(id: string, graph: Graph): string | undefined {
  return heavyParts.find((part) => needs(id, part, graph))?.name
}

function commonPart(id: string, graph: Graph): string | undefined {
  return heavyPart(id, graph) ? undefined : 'controls'
}

/** Whether a module loads something of a part. */
function needs(id: string, part: Part, graph: Graph): boolean {
  let needed = part.users.get(id)
  if (needed === undefined) {
    // Imports may go in circles.
    part.users.set(id, false)
    needed =
      part.from.test(id) || (graph.getModuleInfo(id)?.importedIds ?? []).some((other) => needs(other, part, graph))
    part.users.set(id, needed)
  }
  return needed
}
