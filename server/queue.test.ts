import { expect, test } from 'vitest'
import { openQueue } from './queue'

test('two run, the others wait in their order, and who leaves or fails holds up nobody', async () => {
  const inTurn = openQueue(2)
  const begun: string[] = []
  const ends = new Map<string, (error?: Error) => void>()
  const start = (name: string, signal?: AbortSignal) => {
    const run = () =>
      new Promise<void>((resolve, reject) => {
        begun.push(name)
        ends.set(name, (error) => (error ? reject(error) : resolve()))
      })
    return inTurn(run, signal).catch((error) => error.message)
  }
  const leaving = new AbortController()
  const [first, , third] = [start('1'), start('2'), start('3', leaving.signal), start('4'), start('5')]
  expect(begun).toEqual(['1', '2'])
  leaving.abort(new Error('left'))
  expect(await third).toBe('left')
  ends.get('1')?.(new Error('failed'))
  expect(await first).toBe('failed')
  await expect.poll(() => begun).toEqual(['1', '2', '4'])
  ends.get('4')?.()
  await expect.poll(() => begun).toEqual(['1', '2', '4', '5'])
})
