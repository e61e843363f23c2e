import type * as MarkdownTools from '@/domain/services/text/markdown_tools'
import type { WorkerOf } from './run_in_worker'

export const markdownWorker: WorkerOf<typeof MarkdownTools> = () =>
  new Worker(new URL('./markdown.worker.ts', import.meta.url), { type: 'module' })
