import type * as RichTextTools from '@/domain/services/text/rich_text_tools'
import type { WorkerOf } from './run_in_worker'

export const richTextWorker: WorkerOf<typeof RichTextTools> = () =>
  new Worker(new URL('./rich_text.worker.ts', import.meta.url), { type: 'module' })
