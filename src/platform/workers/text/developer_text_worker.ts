import * as DeveloperTextTools from '@/domain/services/text/developer_text_tools'
import { service } from '@/platform/workers/service'

export const developerTextService = service(
  DeveloperTextTools,
  () => new Worker(new URL('./developer_text_worker.ts', import.meta.url), { type: 'module' }),
)
