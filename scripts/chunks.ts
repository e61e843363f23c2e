import type { Rolldown } from 'vite'

/** What many pages share comes in few files: dozens of small ones would each take a turn of their own. */
export const codeSplitting: Rolldown.CodeSplittingOptions = {
  groups: [
    // It changes seldom, so those who come back after an update have it already.
    { name: 'react', test: /[\\/]node_modules[\\/](react|react-dom|scheduler)[\\/]/, priority: 3 },
    { name: 'index', tags: ['$initial'], priority: 2 },
    {
      debugName: 'shared',
      name: (id, graph) => (needsEditor(id, graph) ? 'editor' : 'controls'),
      test: /[\\/](@codemirror|widgets|models|frame|platform|core)[\\/]/,
      minShareCount: 10,
      priority: 1,
    },
  ],
}

const editorUsers = new Map<string, boolean>()

/** Whether a module loads the text editor, which tools without long texts do without. */
function needsEditor(id: string, graph: Pick<Rolldown.PluginContext, 'getModuleInfo'>): boolean {
  let needs = editorUsers.get(id)
  if (needs === undefined) {
    // Imports may go in circles.
    editorUsers.set(id, false)
    const imported = [...(graph.getModuleInfo(id)?.importedIds ?? [])]
    needs = id.includes('@codemirror') || imported.some((other) => needsEditor(other, graph))
    editorUsers.set(id, needs)
  }
  return needs
}
