import {
  decodeHtmlEntities,
  decodeJwt,
  encodeHtmlEntities,
  escapeString,
  jsonToYaml,
  parseQuery,
  unescapeString,
} from '@/domain/services/developer/conversion_tools'
import { digestFile } from '@/domain/services/developer/file_digest_tools'
import * as FifthBatchDeveloperTools from '@/domain/services/developer/inspection_tools'
import { prettyBody } from '@/domain/services/developer/pretty_body'
import { service } from '@/platform/workers/service'

export const developerService = service(
  {
    ...FifthBatchDeveloperTools,
    decodeHtmlEntities,
    decodeJwt,
    encodeHtmlEntities,
    escapeString,
    jsonToYaml,
    parseQuery,
    unescapeString,
    digestFile,
    prettyBody,
  },
  () => new Worker(new URL('./developer_worker.ts', import.meta.url), { type: 'module' }),
  // Their time grows faster than the text. A short path or schema can ask for more steps than there is time.
  { always: ['encodeBase58', 'decodeBase58', 'jsonPath', 'validateJsonSchema'] },
)
