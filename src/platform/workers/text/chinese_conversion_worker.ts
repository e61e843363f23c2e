import * as ChineseConversionTools from '@/domain/services/text/chinese_conversion_tools'
import { service } from '@/platform/workers/service'

export const chineseConversionService = service(
  ChineseConversionTools,
  () => new Worker(new URL('./chinese_conversion_worker.ts', import.meta.url), { type: 'module' }),
)
