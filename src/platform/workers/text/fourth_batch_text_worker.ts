import * as FourthBatchTextTools from '@/domain/services/text/fourth_batch_text_tools'
import { service } from '@/platform/workers/service'

export const fourthBatchTextService = service(
  FourthBatchTextTools,
  () => new Worker(new URL('./fourth_batch_text_worker.ts', import.meta.url), { type: 'module' }),
)
