/** The remote switches of tools and modules. What the table does not name is on, so without a network everything is. */

import { isPlainObject } from '@/core/plain_object'

interface FeatureSwitch {
  readonly enabled?: unknown
  readonly maintenance?: unknown
  readonly rollout?: unknown
}

let switches: ReadonlyMap<string, FeatureSwitch> = new Map()

/** Replaces the table by the `features` of a configuration reply; anything but an object leaves it as it was. */
export function take(features: unknown): void {
  if (!isPlainObject(features)) return
  switches = new Map(Object.entries(features).map(([key, value]) => [key, isPlainObject(value) ? { ...value } : {}]))
}

export function toolEnabled(id: string): boolean {
  return enabled(`tool.${id}`)
}

export function moduleEnabled(name: string): boolean {
  return enabled(`module.${name}`)
}

export function enabled(key: string): boolean {
  const entry = switches.get(key)
  if (!entry) return true
  if (entry.enabled === false || entry.maintenance === true) return false
  const { rollout } = entry
  return typeof rollout !== 'number' || !Number.isInteger(rollout) || stableHash(key) % 100 < rollout
}

/** Bob Jenkins's one-at-a-time hash, cut to 30 bits: a rollout picks the same switches on every device. */
export function stableHash(text: string): number {
  let hash = 0
  for (let index = 0; index < text.length; index++) {
    hash = (hash + text.charCodeAt(index)) >>> 0
    hash = (hash + (hash << 10)) >>> 0
    hash = (hash ^ (hash >>> 6)) >>> 0
  }
  hash = (hash + (hash << 3)) >>> 0
  hash = (hash ^ (hash >>> 11)) >>> 0
  hash = (hash + (hash << 15)) >>> 0
  return hash & 0x3fffffff || 1
}
