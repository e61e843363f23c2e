import { afterEach, expect, test } from 'vitest'
import * as FeatureGate from '@/core/env/feature_gate'
import * as ToolRegistry from '@/data/catalog/tool_registry'
import { newestHomeTools, popularTools } from './home_tools'

afterEach(() => FeatureGate.take({}))

test.each([
  { off: [], shown: ['image-eraser', 'oil-price', 'pdf-word', 'currency'] },
  { off: ['oil-price'], shown: ['image-eraser', 'pdf-word', 'currency', 'gold-price-history'] },
  {
    off: ['oil-price', 'pdf-word', 'currency', 'gold-price-history', 'face-mosaic', 'photo-to-scan'],
    shown: ['image-eraser', 'image-eraser-local', 'uuid-generator', 'calendar'],
  },
])('with $off switched off, $shown are new', ({ off, shown }) => {
  const newest = ['image-eraser', 'uuid-generator', 'calendar'].flatMap((id) => ToolRegistry.findById(id) ?? [])
  FeatureGate.take(Object.fromEntries(off.map((id) => [`tool.${id}`, { enabled: false }])))
  expect(newestHomeTools(newest).map(({ id }) => id)).toEqual(shown)
})

const ids = (rankings: Record<string, unknown>) => popularTools(rankings).map(({ id }) => id)
const ranked = (...ids: string[]) => ids.map((tool_id) => ({ tool_id }))

test('recommended tools stand in for a ranking that leaves the home page nothing to show', () => {
  const standIns = ids({})
  expect(standIns.slice(0, 2)).toEqual(['image-watermark', 'image-merge'])
  expect(ids({ favorites: ranked('text-statistics'), usage: ranked('text-statistics') })).toEqual(standIns)
  expect(ids({ favorites: ranked('text-statistics'), usage: ranked('text-statistics', 'currency') })).toEqual([
    'text-statistics',
    'currency',
  ])
})
