import * as MarkdownTools from '@/domain/services/text/markdown_tools'
import { service } from '@/platform/workers/service'

export const markdownService = service(
  MarkdownTools,
  () => new Worker(new URL('./markdown_worker.ts', import.meta.url), { type: 'module' }),
)
