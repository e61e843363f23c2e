import type { ReactNode } from 'react'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { accountPages } from '@/presentation/pages/account/account_pages'
import { tabOf } from '@/presentation/pages/shell/launch_link'
import { shellPages, ticketPage, ticketRoute } from '@/presentation/pages/shell/shell_pages'
import { shellTabTitles } from '@/presentation/pages/shell/shell_tabs'
import { LazyPage, type PageCode } from './lazy_page'
import type { Navigator } from './navigator'
import { ToolPageLoader, toolPageCode } from './tool_page_loader'

const namedPages = new Map(Object.entries({ ...shellPages, ...accountPages }))

interface FoundPage {
  readonly code: Pick<PageCode<unknown>, 'title' | 'bring'>
  readonly page: ReactNode
}

/** The page at an address, or nothing when no page has that address. */
function pageAt(address: string): FoundPage | undefined {
  const code = namedPages.get(address)
  if (code) return { code, page: <LazyPage code={code}>{(Page) => <Page />}</LazyPage> }
  if (address.startsWith(ticketRoute)) {
    const id = decodeURIComponent(address.slice(ticketRoute.length))
    return { code: ticketPage, page: <LazyPage code={ticketPage}>{(Page) => <Page id={id} />}</LazyPage> }
  }
  const tool = ToolRegistry.findByRoute(address)
  return tool && { code: toolPageCode(tool), page: <ToolPageLoader tool={tool} /> }
}

/** Opens a named page on top and ends when it closes. */
export async function openRoute(navigator: Navigator, address: string): Promise<unknown> {
  const found = pageAt(address)
  if (!found) throw new Error(`没有这个页面：${address}`)
  // The code comes while the page's frame does; a failure shows when the page is drawn.
  found.code.bring().catch(() => {})
  return navigator.push(found.page, address)
}

/** Brings the code of the page at an address, if one has it. */
export async function bringPage(address: string): Promise<void> {
  await pageAt(address)?.code.bring()
}

/** Names the open page in the browser's title: tabs, the history and bookmarks show it. */
export function nameOpenPage(navigator: Navigator): void {
  const follow = () => {
    const { address } = navigator
    const tab = tabOf(address)
    const title = tab ? shellTabTitles[tab] : pageAt(address)?.code.title
    document.title = title ? `${title} · Tessel` : 'Tessel'
  }
  follow()
  navigator.addListener(follow)
}
