import * as FourthBatchDeveloperTools from '@/domain/services/developer/fourth_batch_developer_tools'
import { service } from '@/platform/workers/service'

export const developerService = service(
  FourthBatchDeveloperTools,
  () => new Worker(new URL('./developer_worker.ts', import.meta.url), { type: 'module' }),
)
