import type { ToolPages } from './tool_pages'

const families = import.meta.glob<ToolPages>('../pages/tools/*/pages.ts', { eager: true, import: 'pages' })

/** Without a prototype: an address may name anything, "constructor" too. */
export const toolPages: ToolPages = Object.assign(Object.create(null), ...Object.values(families))

// When the app is opened with a tool, this comes before the app itself: the tool's page is then on its way at once.
const [, opened = ''] = /\/tool\/([\w-]+)/.exec(globalThis.location?.href) ?? []
toolPages[opened]?.().catch(() => {})
