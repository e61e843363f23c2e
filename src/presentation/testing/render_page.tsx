import type { ReactNode } from 'react'
import { render } from 'vitest-browser-react'
import { Navigator } from '@/presentation/routing/navigator'
import { PageStack } from '@/presentation/routing/page_stack'

/** One for all tests of a file: two would both answer the browser's history. */
const navigator = new Navigator()

/** Draws a page with nothing open above it. */
export function renderPage(page: ReactNode) {
  navigator.popToHome()
  return render(<PageStack navigator={navigator} home={page} />)
}
