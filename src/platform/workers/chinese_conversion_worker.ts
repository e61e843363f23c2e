import type * as ChineseConversionTools from '@/domain/services/text/chinese_conversion_tools'
import type { WorkerOf } from './run_in_worker'

export const chineseConversionWorker: WorkerOf<typeof ChineseConversionTools> = () =>
  new Worker(new URL('./chinese_conversion.worker.ts', import.meta.url), { type: 'module' })
