import * as RichTextTools from '@/domain/services/text/rich_text_tools'
import { service } from '@/platform/workers/service'

export const richTextService = service(
  RichTextTools,
  () => new Worker(new URL('./rich_text_worker.ts', import.meta.url), { type: 'module' }),
)
