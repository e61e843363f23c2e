import type * as TextTools from '@/domain/services/text/text_tools'
import type { WorkerOf } from './run_in_worker'

export const textWorker: WorkerOf<typeof TextTools> = () =>
  new Worker(new URL('./text.worker.ts', import.meta.url), { type: 'module' })
