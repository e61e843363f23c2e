import { clear, createStore } from 'idb-keyval'
import { vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { AuthSessionController } from '@/application/auth_session_controller'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'
import { loadToolPage } from '@/presentation/routing/tool_page_factory'

/** One for all tests of a file: two would both answer the browser's history. */
const navigator = new Navigator()

const drafts = createStore('tesselpack_drafts', 'parts')

/** Opens a tool's page for a test, also one that no list offers, for a user who has signed in and left no draft. */
export async function renderTool(id: string) {
  const tool = ToolRegistry.all.find((known) => known.id === id)
  if (!tool) throw new Error(`the catalog has no tool ${id}`)
  vi.spyOn(AuthSessionController, 'ensureLoginForAction').mockResolvedValue(true)
  const Page = await loadToolPage(tool)
  navigator.popToHome()
  await clear(drafts)
  return render(<PageStack navigator={navigator} home={<Page tool={tool} />} />)
}
