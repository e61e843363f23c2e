import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { root } from './run.js'

// Puts the home page, as somebody new to the app sees it, and its styles into the built index.html.

const nothing = () => {}
/** @type {Record<string, string>} */
const look = {}
/** @type {Record<string, string>} */
const dataset = {}
/** @param {string} name @param {string} value */
const setProperty = (name, value) => {
  look[name] = value
}
/** What the app asks of a browser before and while it is drawn. */
const browser = {
  window: globalThis,
  addEventListener: nothing,
  location: new URL('http://localhost/'),
  navigator: { onLine: true, userAgent: '' },
  history: { replaceState: nothing },
  document: { documentElement: { dataset, style: { setProperty } }, querySelector: nothing },
  matchMedia: () => ({ matches: false, addEventListener: nothing }),
  indexedDB: { open: () => ({}) },
  ResizeObserver: Object,
  OffscreenCanvas: class {
    getContext() {}
  },
}
for (const [name, value] of Object.entries(browser)) Object.defineProperty(globalThis, name, { value })
const { html } = await import(pathToFileURL(join(root, 'dist-server', 'first_page.js')).href)

if (/<svg[^>]*><\/svg>/.test(html)) throw new Error('The first page names a new icon: npm run icons')

const attributes = [
  `style="${Object.entries(look)
    .map((property) => property.join(': '))
    .join('; ')}"`,
  ...Object.entries(dataset).map(([name, value]) => `data-${name}="${value.replaceAll('"', '&quot;')}"`),
].join(' ')
const scripts = readdirSync(join(root, 'dist', 'built')).filter((name) => name.endsWith('.js'))
/** What every tool's page loads. The first one names the page's own files. */
const ofTools = ['tool_families', 'tool_page_factory', 'tool_icons', 'tool_lists', 'controls', 'icons'].map(
  (part) => `/built/${scripts.find((name) => name.startsWith(`${part}-`))}`,
)

const file = join(root, 'dist', 'index.html')
const page = readFileSync(file, 'utf8')
  .replace(/(?<=<html lang="zh-CN") style="[^"]*"/, () => ` ${attributes}`)
  .replace(/(?<=id="first-page">)/, () => html)
  .replace(/<link rel="stylesheet" crossorigin href="([^"]+)">/, (link, path) => {
    const styles = readFileSync(join(root, 'dist', path), 'utf8')
    // The link tells code that comes later that these styles are here.
    return `<style>${styles}</style>${link.replace('>', ' disabled>')}`
  })
  .replace(
    /<script type="module" crossorigin src="([^"]+)"><\/script>/,
    (_, path) => `<link rel="modulepreload" crossorigin href="${path}">
    <script>
      // A tool that is opened by its address has its code on the way from the beginning.
      const ofTools = /[/]tool[/]/.test(location.href) ? ${JSON.stringify(ofTools)} : []
      for (const href of ofTools) {
        const link = Object.assign(document.createElement('link'), { rel: 'modulepreload', crossOrigin: '' })
        document.head.append(Object.assign(link, { href }))
      }
    </script>
    <script type="module">
      // What is drawn is seen before the app begins to work.
      if (window.drawn && !document.hidden) {
        await window.drawn
        await new Promise((seen) => requestAnimationFrame(() => setTimeout(seen)))
      }
      // The page of an opened tool is on its way before the app begins to work, too. The app asks for it again.
      if (ofTools[0]) await import(ofTools[0]).catch(() => {})
      import('${path}').catch((error) => {
        console.error(error)
        // Some browsers keep a script's failure as long as the page. A new page mostly gets it; a second failure is told.
        if (performance.getEntriesByType('navigation')[0]?.type !== 'reload') return location.reload()
        const notice = document.getElementById('not-started').content
        notice.querySelector('button').onclick = () => location.reload()
        document.getElementById('root').replaceChildren(notice)
      })
    </script>`,
  )
writeFileSync(file, page)
process.exit()
