import type { TestProject } from 'vitest/node'
import { serveBuiltApp } from '../scripts/serve_built_app'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the local server serves the built app. */
    address: string
  }
}

/** One server for all journeys. */
export default async function serveApp(project: TestProject) {
  const { address, stop } = await serveBuiltApp()
  project.provide('address', address)
  return stop
}
