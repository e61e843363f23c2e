import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { expect, onTestFinished, test } from 'vitest'
import { standIn } from '../server/online/stand_in'
import { testServer } from '../server/test_server'
import { openApp } from './phone'

test('the page that parses a share link runs its scripts, but reads nothing that the app has stored', async () => {
  const target = encodeURIComponent('https://wwx.lanzoux.com/a')
  const seen = (what: string) => `try { ${what}; said.push('read') } catch (error) { said.push(error.name) }`
  const script = `const said = []; ${['localStorage.length', 'document.cookie', 'indexedDB.open("a")'].map(seen).join(';')}
    fetch('/api/v1/config').then(() => 'read', () => 'refused').then((last) => { document.title = [...said, last] })`
  const service = await standIn({ [`/?target=${target}`]: `<script>${script}</script>` })
  const { app } = testServer(undefined, { CLOUD_DRIVE: `${service.address}/` })
  const server = serve({ fetch: app.fetch, port: 0, hostname: '127.0.0.1' })
  onTestFinished(() => void server.close())
  await new Promise((done) => server.once('listening', done))

  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const page = await openApp(`${address}/api/v1/vantor/lanzou-bridge?target=${target}`)
  await expect.poll(() => page.title()).toBe('SecurityError,SecurityError,SecurityError,refused')
})
