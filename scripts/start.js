import './install.js'
import { pathToFileURL } from 'node:url'
import { buildApp, serverBundle } from './build.js'

buildApp()
await import(pathToFileURL(serverBundle).href)
