import * as FifthBatchDeveloperTools from '@/domain/services/developer/fifth_batch_developer_tools'
import * as FourthBatchDeveloperTools from '@/domain/services/developer/fourth_batch_developer_tools'
import { service } from '@/platform/workers/service'

export const developerService = service(
  { ...FourthBatchDeveloperTools, ...FifthBatchDeveloperTools },
  () => new Worker(new URL('./developer_worker.ts', import.meta.url), { type: 'module' }),
  // Their time grows faster than the text.
  { always: ['encodeBase58', 'decodeBase58'] },
)
