import type * as FourthBatchTextTools from '@/domain/services/text/fourth_batch_text_tools'
import type { WorkerOf } from './run_in_worker'

export const fourthBatchTextWorker: WorkerOf<typeof FourthBatchTextTools> = () =>
  new Worker(new URL('./fourth_batch_text.worker.ts', import.meta.url), { type: 'module' })
