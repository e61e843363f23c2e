import './install.js'
import { pathToFileURL } from 'node:url'
import { buildApp, serverBundle } from './build.js'

// Whoever ends npm means the server, but the signal reaches only the shell between them.
const shell = process.ppid
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || process.exit(), 200).unref()

buildApp()
await import(pathToFileURL(serverBundle).href)
