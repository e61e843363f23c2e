import type { ToolPages } from '@/presentation/routing/tool_pages'

const fourthBatch = () => import('./fourth_batch_developer_page').then((m) => m.FourthBatchDeveloperPage)
const references = () => import('./developer_reference_page').then((m) => m.DeveloperReferencePage)

export const pages: ToolPages = {
  'chmod-calculator': fourthBatch,
  'html-entity-codec': fourthBatch,
  'http-status-reference': references,
  'json-to-yaml': fourthBatch,
  'jwt-decoder': fourthBatch,
  'mime-type-reference': references,
  'number-sequence-generator': fourthBatch,
  'query-string-parser': fourthBatch,
  'semver-comparator': fourthBatch,
  'string-escape-tool': fourthBatch,
  'yaml-to-json': fourthBatch,
}
