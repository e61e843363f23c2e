import type * as DeveloperTextTools from '@/domain/services/text/developer_text_tools'
import type { WorkerOf } from './run_in_worker'

export const developerTextWorker: WorkerOf<typeof DeveloperTextTools> = () =>
  new Worker(new URL('./developer_text.worker.ts', import.meta.url), { type: 'module' })
