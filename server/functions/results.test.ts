import { truncate, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { testContext } from '../database/test_database'
import { openResults } from './results'

test('finished files that somebody leaves on the disk, or is slow to fetch, stop only their own next ones', async () => {
  const context = testContext()
  const results = openResults(context, () => true)
  const finish = async (owner: string) => {
    const path = join(context.dataDir, 'result')
    await writeFile(path, '')
    await truncate(path, 600 * 1024 * 1024)
    return results.keep(path, owner)
  }
  const name = await finish('one')
  await finish('other')
  const answer = await results.routes.request(`/api/v1/http/cors?url=${name}`)
  await expect(finish('one')).rejects.toThrow('前面的结果还没有下载完')
  await answer.body?.cancel()
  await vi.waitFor(() => finish('one'))
})
