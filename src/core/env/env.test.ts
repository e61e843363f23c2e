import { afterEach, describe, expect, test, vi } from 'vitest'
import { adaptLegacyAppName, BuildChannel, FeatureSwitches } from './build_settings'
import * as FeatureGate from './feature_gate'

afterEach(() => {
  vi.unstubAllEnvs()
  FeatureGate.take({})
})

describe('build settings', () => {
  test.each([
    [undefined, undefined, ['android']],
    [' Official ', undefined, ['android']],
    ['huawei', 'huawei', ['android', 'huawei']],
    ['Android', 'android', ['android']],
  ])('build channel %s', (channel, registration, reported) => {
    vi.stubEnv('VITE_BUILD_CHANNEL', channel)
    expect(BuildChannel.registrationChannel).toBe(registration)
    expect(BuildChannel.reportChannels).toEqual(reported)
  })

  test.each([
    [undefined, false],
    [' ON ', true],
    ['Yes', true],
    ['0', false],
    ['', true],
    ['maybe', true],
  ])('consent switch %s asks for consent: %s', (text, asked) => {
    vi.stubEnv('VITE_LEGAL_CONSENT', text)
    expect(FeatureSwitches.legalConsent).toBe(asked)
  })

  test('former product names give way to today’s, when there are any', () => {
    expect(adaptLegacyAppName('欢迎使用 OldName')).toBe('欢迎使用 OldName')
    vi.stubEnv('VITE_LEGACY_APP_NAMES', 'old ?name|Older')
    expect(adaptLegacyAppName('Older, now old name')).toBe('Tessel, now Tessel')
  })
})

describe('remote switches', () => {
  test.each([
    [{}, true],
    [true, true],
    [{ enabled: false, rollout: 100 }, false],
    [{ maintenance: true }, false],
    [{ rollout: 0 }, false],
    [{ rollout: 100 }, true],
    [{ rollout: '50' }, true],
    [{ rollout: 31 }, false],
    [{ rollout: 32 }, true],
  ])('%o is on: %s', (entry, on) => {
    FeatureGate.take({ abc: entry })
    expect(FeatureGate.enabled('abc')).toBe(on)
  })

  test('a reply without a table changes nothing, a new table replaces the old one', () => {
    FeatureGate.take({ 'tool.a': { enabled: false }, 'module.b': { enabled: false } })
    FeatureGate.take([])
    FeatureGate.take(undefined)
    expect([FeatureGate.toolEnabled('a'), FeatureGate.moduleEnabled('b')]).toEqual([false, false])
    FeatureGate.take({})
    expect([FeatureGate.toolEnabled('a'), FeatureGate.moduleEnabled('b')]).toEqual([true, true])
  })

  test('the hash of a key is the same on every device', () => {
    expect(FeatureGate.stableHash('abc')).toBe(756227931)
  })
})
