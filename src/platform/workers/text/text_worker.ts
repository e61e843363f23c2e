import * as TextTools from '@/domain/services/text/text_tools'
import { service } from '@/platform/workers/compute'

export const textService = service(
  TextTools,
  () => new Worker(new URL('./text.worker.ts', import.meta.url), { type: 'module' }),
)
