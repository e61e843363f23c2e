import * as TextTools from '@/domain/services/text/text_tools'
import { service } from '@/platform/workers/service'

export const textService = service(
  TextTools,
  () => new Worker(new URL('./text_worker.ts', import.meta.url), { type: 'module' }),
)
