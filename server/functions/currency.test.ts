import { mkdtempSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { currencyRates } from './currency'

const page = `<gesmes:Envelope><Cube><Cube time='2025-06-30'><Cube currency='USD' rate='1.172'/>
<Cube currency='CNY' rate='8.397'/></Cube></Cube></gesmes:Envelope>`

test('rates keep their own date, outlive their source, and are never invented', async () => {
  const source = createServer((_, answer) => answer.end(page)).listen(0)
  onTestFinished(() => void source.close())
  const address = `http://localhost:${(source.address() as AddressInfo).port}/`
  const context = { dataDir: mkdtempSync(join(tmpdir(), 'tessel-')), print: () => {} }
  const expected = { data: { base: 'EUR', date: '2025-06-30', rates: { USD: 1.172, CNY: 8.397 } } }
  expect(await currencyRates(context, address)()).toEqual(expected)

  const nowhere = 'http://localhost:1/'
  expect(await currencyRates(context, nowhere)()).toEqual(expected)
  const fresh = { ...context, dataDir: mkdtempSync(join(tmpdir(), 'tessel-')) }
  expect(await currencyRates(fresh, nowhere)()).toEqual({ code: 503, message: '汇率来源暂时连不上' })
})
