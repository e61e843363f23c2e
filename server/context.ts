import type { Database } from './database/tables'

/** What every service of the local server is given. A service is a function from this to a Hono app with its routes. */
export interface ServiceContext {
  /** The folder of this server's own files; it exists. */
  readonly dataDir: string
  /** What all servers share that work together. */
  readonly database: Database
  /** Shows a line to the person who runs the server. */
  readonly print: (line: string) => void
}
