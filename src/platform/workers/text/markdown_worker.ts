import * as MarkdownTools from '@/domain/services/text/markdown_tools'
import { service } from '@/platform/workers/compute'

export const markdownService = service(
  MarkdownTools,
  () => new Worker(new URL('./markdown.worker.ts', import.meta.url), { type: 'module' }),
)
