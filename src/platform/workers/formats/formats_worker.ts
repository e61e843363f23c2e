import * as Addresses from '@/domain/services/formats/addresses'
import * as CookieJsonTools from '@/domain/services/formats/cookie_json_tools'
import * as JsonTools from '@/domain/services/formats/json_tools'
import * as Patterns from '@/domain/services/formats/patterns'
import * as StructuredDataTools from '@/domain/services/formats/structured_data_tools'
import { service } from '@/platform/workers/service'

export const formatsService = service(
  {
    formatJson: JsonTools.format,
    extractJson: JsonTools.extractText,
    mergeJson: JsonTools.merge,
    ...StructuredDataTools,
    ...CookieJsonTools,
    ...Addresses,
    ...Patterns,
  },
  () => new Worker(new URL('./formats_worker.ts', import.meta.url), { type: 'module' }),
)
