import { expect, test } from 'vitest'
import { openFairQueue } from './fair_queue'

test('two run, one of each owner, the others take turns, and who leaves or fails holds up nobody', async () => {
  const whenFree = openFairQueue(2)
  const begun: string[] = []
  const ends = new Map<string, (error?: Error) => void>()
  const start = (name: string, signal?: AbortSignal) => {
    const run = () =>
      new Promise<void>((resolve, reject) => {
        begun.push(name)
        ends.set(name, (error) => (error ? reject(error) : resolve()))
      })
    return whenFree(run, { owner: name.charAt(0), signal }).catch((error) => error.message)
  }
  const leaving = new AbortController()
  const [first, , , third] = [start('a1'), start('a2'), start('b1'), start('c1', leaving.signal), start('d1')]
  await expect.poll(() => begun).toEqual(['a1', 'b1'])
  leaving.abort(new Error('left'))
  expect(await third).toBe('left')
  ends.get('b1')?.(new Error('failed'))
  await expect.poll(() => begun).toEqual(['a1', 'b1', 'd1'])
  void start('e1')
  ends.get('a1')?.(new Error('failed'))
  expect(await first).toBe('failed')
  await expect.poll(() => begun).toEqual(['a1', 'b1', 'd1', 'e1'])
  ends.get('d1')?.()
  await expect.poll(() => begun).toEqual(['a1', 'b1', 'd1', 'e1', 'a2'])
})
