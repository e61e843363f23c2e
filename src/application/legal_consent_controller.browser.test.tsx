import { expect, test } from 'vitest'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { LegalConsent } from './legal_consent_controller'

const key = 'legal_consent_v1'

async function restored(record: string): Promise<LegalConsent> {
  await LocalToolStateStore.write(key, record)
  const consent = new LegalConsent()
  await consent.load()
  return consent
}

test.each([
  ['', false, 'unknown', 0],
  ['[3]', false, 'unknown', 0],
  ['{"agreed":true,"version":2}', false, 'agreed', 2],
  ['{"agreed":true,"version":3.0,"decidedAt":"2024-05-01T08:30:00.000"}', true, 'agreed', 3],
  ['{"agreed":"true","version":3}', false, 'declined', 3],
  ['{"agreed":true,"version":"3"}', false, 'agreed', 0],
])('the record %s', async (record, given, status, termsVersion) => {
  expect(await restored(record)).toMatchObject({ loaded: true, given, status, termsVersion })
})

test('a refusal keeps the terms that were accepted before; an agreement is to those of today', async () => {
  const consent = await restored('{"agreed":true,"version":2}')
  await consent.decline()
  expect(JSON.parse((await LocalToolStateStore.read(key)) ?? '')).toMatchObject({ agreed: false, version: 2 })

  const accepting = consent.accept()
  expect(consent.given).toBe(true)
  await accepting
  expect(await LocalToolStateStore.read(key)).toMatch(
    /^\{"agreed":true,"version":3,"decidedAt":"\d{4}-\d\d-\d\dT[\d:]{8}\.\d{3}"\}$/,
  )
})
