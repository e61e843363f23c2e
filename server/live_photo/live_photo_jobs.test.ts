import { truncateSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { testContext } from '../database/test_database'
import { openLivePhotoJobs } from './live_photo_jobs'

vi.mock('../heavy_work/run_job', () => ({
  runJob: async (_: string, [, folder = '']: readonly string[]) => {
    const path = join(folder, 'live.jpg')
    writeFileSync(path, '')
    truncateSync(path, 600 * 1024 * 1024)
  },
}))

test('finished photos that fill the disk make room for newer ones of the same visitor', async () => {
  const jobs = openLivePhotoJobs(testContext())
  const make = async (owner: string) => {
    const id = await jobs.add(owner, 0, async () => ({ paths: [], time: {} }))
    await expect.poll(() => jobs.find(id).status).toBe('succeeded')
    return id
  }
  const [oldest, others, newest] = [await make('one'), await make('other'), await make('one')]
  expect(() => jobs.find(oldest)).toThrow('结果已过期，请重新生成')
  expect([others, newest].map((id) => jobs.find(id).status)).toEqual(['succeeded', 'succeeded'])
})
