import type { ReactNode } from 'react'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { shellPages } from '@/presentation/pages/shell/shell_pages'
import { LazyPage, PageCode } from './lazy_page'
import type { Navigator } from './navigator'
import { ToolPageLoader } from './tool_page_loader'

const authPages = () => import('@/presentation/pages/account/login_page')
const loginPage = new PageCode('登录', async () => (await authPages()).LoginPage)
const registerPage = new PageCode('注册', async () => (await authPages()).RegisterPage)
const accountPage = new PageCode(
  '账号资料',
  async () => (await import('@/presentation/pages/account/account_profile_page')).AccountProfilePage,
)

const namedPages: Readonly<Record<string, ReactNode>> = {
  ...shellPages,
  '/auth/login': <LazyPage code={loginPage}>{(Page) => <Page />}</LazyPage>,
  '/auth/register': <LazyPage code={registerPage}>{(Page) => <Page />}</LazyPage>,
  '/profile/account': <LazyPage code={accountPage}>{(Page) => <Page />}</LazyPage>,
}

/** The page of a named address, or nothing when no page has that name. */
function pageOf(name: string): ReactNode | undefined {
  if (Object.hasOwn(namedPages, name)) return namedPages[name]
  const tool = ToolRegistry.findByRoute(name)
  return tool && <ToolPageLoader tool={tool} />
}

/** Opens a named page on top and ends when it closes. */
export async function openRoute(navigator: Navigator, name: string): Promise<unknown> {
  const page = pageOf(name)
  if (!page) throw new Error(`没有这个页面：${name}`)
  return navigator.push(page, name)
}
