import * as FourthBatchTextTools from '@/domain/services/text/reshape_text_tools'
import { service } from '@/platform/workers/service'

export const reshapeTextService = service(
  FourthBatchTextTools,
  () => new Worker(new URL('./reshape_text_worker.ts', import.meta.url), { type: 'module' }),
)
