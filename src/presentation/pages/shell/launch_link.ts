import { loadRemoteSwitches } from '@/application/remote_switches'
import * as FeatureGate from '@/core/env/feature_gate'
import { ports } from '@/core/ports'
import { within } from '@/core/within'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { openTool } from './open_tool'
import { isShellTab, type ShellTabName, ShellTabs } from './shell_tabs'

/** The tab that an address such as "/?tab=favorites" names. */
export function tabOf(address: string): ShellTabName | undefined {
  const name = new URLSearchParams(address.split('?')[1]).get('tab')
  return isShellTab(name) ? name : undefined
}

/** Whether an address names no page that lies over the tabs. */
export function leadsHome(address: string): boolean {
  return address.split('?')[0] === '/'
}

/** Follows an address that the app was opened with, or that the user entered. */
export function openLink(address: string): void {
  const tab = tabOf(address)
  if (tab) ShellTabs.show(tab)
  const [path = ''] = address.split('?')
  const toolId = path.startsWith('/tool/') ? path.slice('/tool/'.length) : ''
  const tool = ToolRegistry.findById(toolId)
  if (tool) openTool(tool)
  else if (!FeatureGate.toolEnabled(toolId)) ports.showNotice('这个工具暂未开放：它需要的服务还没有设置，或正在维护')
  // What isn't the name of a page leaves the shell as it is.
  else if (!leadsHome(address)) openPage(address, path).catch(() => {})
}

const feedbackPaths = ['/profile/feedback', '/profile/ticket']

async function openPage(address: string, path: string): Promise<void> {
  if (feedbackPaths.includes(path)) {
    await within(3000, loadRemoteSwitches()).catch(() => {})
    if (!FeatureGate.moduleEnabled('feedback_center')) return
  }
  // A link may carry more than the page's address.
  await ports.openRoute(address).catch(() => ports.openRoute(path))
}
