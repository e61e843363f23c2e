import type { ReactNode } from 'react'
import { ScrollingPage } from './scrolling_page'
import { ThemedPageBackground } from './themed_page_background'

interface ThemedPageScaffoldProps {
  children: ReactNode
  /** Stays below the scrolling content, and keeps clear of the system's own bar by itself. */
  bottomBar?: ReactNode
}

/** The ground and frame of a tool's page. */
export function ThemedPageScaffold(props: ThemedPageScaffoldProps) {
  return (
    <ThemedPageBackground fadeToSurface>
      <ScrollingPage {...props} />
    </ThemedPageBackground>
  )
}
