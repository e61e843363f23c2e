import { setTimeout as pause } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { openQuickFirst } from './quick_first'

test('quick runs pass any number of slow ones, which go on beside them or begin anew', async () => {
  const whenFree = openQuickFirst(1, 30)
  const heard: string[] = []
  const ends = new Map<string, () => void>()
  const start = (name: string) => {
    const run = (putOff?: AbortSignal) =>
      new Promise<string>((resolve, reject) => {
        ends.set(name, () => resolve(name))
        putOff?.addEventListener('abort', () => reject(putOff.reason))
      })
    return whenFree(run, { owner: name, hear: (state) => heard.push(`${name} ${state}`) })
  }
  const slow = [start('a'), start('b')]
  const quick = whenFree(() => pause(1, 'quick'), { owner: 'c' })
  expect(await quick).toBe('quick')
  expect(heard).toEqual(['a working', 'b working', 'b waiting'])
  ends.get('a')?.()
  await expect.poll(() => heard.at(-1)).toBe('b working')
  // Among the slow ones nothing puts it off again.
  await pause(60)
  ends.get('b')?.()
  expect(await Promise.all(slow)).toEqual(['a', 'b'])
})
