import type { ToolPages } from '@/presentation/routing/tool_pages'

const fourthBatch = () => import('./fourth_batch_developer_page').then((m) => m.FourthBatchDeveloperPage)
const fifthBatch = () => import('./fifth_batch_developer_page').then((m) => m.FifthBatchDeveloperPage)
const references = () => import('./developer_reference_page').then((m) => m.DeveloperReferencePage)

export const pages: ToolPages = {
  'base32-codec': fifthBatch,
  'base58-codec': fifthBatch,
  'chmod-calculator': fourthBatch,
  'cidr-range-calculator': fifthBatch,
  'dns-record-reference': fifthBatch,
  'hex-text-codec': fifthBatch,
  'hmac-generator': fifthBatch,
  'html-entity-codec': fourthBatch,
  'http-status-reference': references,
  'ip-binary-analyzer': fifthBatch,
  'ipv4-subnet-calculator': fifthBatch,
  'ipv6-subnet-calculator': fifthBatch,
  'json-to-yaml': fourthBatch,
  'jwt-decoder': fourthBatch,
  'mime-type-reference': references,
  'number-sequence-generator': fourthBatch,
  'password-strength-analyzer': fifthBatch,
  'port-reference': fifthBatch,
  'query-string-parser': fourthBatch,
  'semver-comparator': fourthBatch,
  'string-escape-tool': fourthBatch,
  'totp-generator': fifthBatch,
  'yaml-to-json': fourthBatch,
}
