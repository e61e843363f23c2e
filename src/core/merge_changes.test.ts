import { expect, test } from 'vitest'
import { mergeChanges } from './merge_changes'

const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name, id) => ({ id, name }))
const done = { ...a, done: true }

test.each([
  ['added on both sides', [a], [a, b], [a, c], [a, b, c]],
  ['added in front', [a], [b, a], [c, a], [b, c, a]],
  ['several in a row', [], [a, b], [c], [a, b, c]],
  ['stored already, in part', [a], [a, b, c], [a, b, d], [a, b, c, d]],
  ['removed here', [a, b], [b], [a, b, c], [b, c]],
  ['changed here', [a, b], [done, b], [a, b, c], [done, b, c]],
  ['changed here and removed there', [a, b], [done, b], [b], [b]],
  ['changed on both sides', [a], [done], [{ ...a, name: 'x' }], [{ ...done, name: 'x' }]],
  ['names without ids', ['x', 'y'], ['y', 'z'], ['w', 'x', 'y'], ['w', 'y', 'z']],
  ['parts of a record', { x: 1, y: [1], z: 1 }, { x: 2, y: [1, 2] }, { x: 3, y: [1, 3], z: 1 }, { x: 3, y: [1, 2, 3] }],
])('%s', (_, before, after, now, merged) => {
  expect(mergeChanges(before, after, now)).toEqual(merged)
})
