import { describe, expect, test } from 'vitest'
import { applyChange, readSnapshot } from './cloud_snapshot'
import { allowed, layOver, type PendingWrite, queueWrite, type Write } from './pending_writes'

const recent = (toolId: string): Write => ({ domain: 'recent', toolId })
const clear: Write = { domain: 'recent-clear' }
const rating = (toolId: string, stars: number | null): Write => ({ domain: 'rating', toolId, rating: stars })
const favorites = (known: string, active: string): Write => ({
  domain: 'favorites',
  known: known.split(' '),
  active: active.split(' ').filter(Boolean),
})
const preferences = (values: Record<string, unknown>): Write => ({ domain: 'preferences', values })

const pending = (writes: readonly Write[], account = 'a') =>
  writes.map((write, index): PendingWrite => ({ ...write, key: `${account}${index}`, account }))
const queued = (writes: readonly PendingWrite[]) => writes.reduce<PendingWrite[]>(queueWrite, [])

describe('the queue keeps what is still needed', () => {
  test.each<[string, readonly Write[], readonly Write[]]>([
    ['a tool opened again', [recent('x'), recent('y'), recent('x')], [recent('y'), recent('x')]],
    ['a cleared list', [recent('x'), rating('x', 2), clear, recent('y')], [rating('x', 2), clear, recent('y')]],
    [
      'a rating changed and taken back',
      [rating('x', 2), rating('y', 3), rating('x', null)],
      [rating('y', 3), rating('x', null)],
    ],
    ['favourites in a row', [favorites('x', 'x'), favorites('y', 'y'), favorites('x', '')], [favorites('y x', 'y')]],
    ['preferences in a row', [preferences({ a: 1, b: 1 }), preferences({ b: 2 })], [preferences({ a: 1, b: 2 })]],
  ])('%s', (_, writes, left) => {
    expect(queued(pending(writes))).toEqual(left.map((write) => expect.objectContaining(write)))
  })

  test('writes of another account are never touched', () => {
    const writes = [...pending([favorites('x', 'x'), recent('x')], 'a'), ...pending([favorites('x', ''), clear], 'b')]
    expect(queued(writes)).toEqual(writes)
  })

  test('of opened tools the newest 200 stay, and they push out nothing that the user decided', () => {
    const decided = [favorites('x', 'x'), rating('x', 5), preferences({ defaultTab: 1 }), clear]
    const writes = pending([...decided, ...Array.from({ length: 201 }, (_, index) => recent(`tool-${index}`))])
    expect(queued(writes)).toEqual(writes.toSpliced(decided.length, 1))
  })
})

const snapshot = readSnapshot({
  cursor: 7,
  settings: { values: { syncSettings: true, defaultTab: 1 }, version: 3 },
  favorites: [{ tool_id: 'x', active: true }, 'no entry'],
  recent_tools: [
    { tool_id: 'x', active: true },
    { tool_id: 'y', active: true },
  ],
})

test('a waiting write shows as if it had arrived', () => {
  const writes = [
    clear,
    recent('x'),
    recent('z'),
    favorites('x y', 'y'),
    rating('x', 4),
    preferences({ defaultTab: 2 }),
  ]
  expect(writes.reduce(layOver, snapshot)).toEqual({
    preferences: { syncSettings: true, defaultTab: 2 },
    favorites: [
      { tool_id: 'x', active: false },
      { tool_id: 'y', active: true },
    ],
    recent_tools: [
      { tool_id: 'z', active: true },
      { tool_id: 'x', active: true },
    ],
    ratings: [{ tool_id: 'x', active: true, rating: 4 }],
  })
})

test.each([
  [{ domain: 'settings', payload: { values: { a: 1 } } }, { preferences: { a: 1 } }],
  [{ domain: 'ratings', tool_id: 'x', payload: { rating: 4 } }, { ratings: [{ tool_id: 'x', rating: 4 }] }],
  [{ domain: 'favorites', payload: { cleared: true } }, { favorites: [] }],
  [{ domain: 'favorites', payload: { active: true } }, {}],
  [{ domain: 'news', tool_id: 'x', payload: { cleared: true } }, {}],
])('the feed tells %o', (change, difference) => {
  expect(applyChange(snapshot, change)).toEqual({ ...snapshot, ...difference })
})

test.each([
  [recent('x'), { syncRecentTools: false }, undefined],
  [recent('x'), { syncRecentTools: 'false' }, recent('x')],
  [rating('x', 1), { syncFavorites: false, syncRecentTools: false, syncSettings: false }, rating('x', 1)],
  [preferences({ themeMode: 'dark' }), { syncSettings: false }, undefined],
  [
    preferences({ themeMode: 'dark', syncFavorites: false }),
    { syncSettings: false },
    preferences({ syncFavorites: false }),
  ],
])('of %o with %o only that goes to the cloud which the user allows', (write, values, rest) => {
  expect(allowed({ ...write, key: 'k' }, values)).toEqual(rest ? [{ ...rest, key: 'k' }] : [])
})
