import { clear, createStore } from 'idb-keyval'
import { vi } from 'vitest'
import { AuthSessionController } from '@/application/auth_session_controller'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { loadToolPage } from '@/presentation/routing/tool_page_factory'
import { renderPage } from './render_page'

const drafts = createStore('tesselpack_drafts', 'parts')

/** Opens a tool's page for a test, also one that no list offers, for a user who has signed in and left nothing there. */
export async function renderTool(id: string) {
  const tool = ToolRegistry.all.find((known) => known.id === id)
  if (!tool) throw new Error(`the catalog has no tool ${id}`)
  vi.spyOn(AuthSessionController, 'ensureLoginForAction').mockResolvedValue(true)
  const Page = await loadToolPage(tool)
  await clear(drafts)
  sessionStorage.clear()
  return renderPage(<Page tool={tool} />)
}
