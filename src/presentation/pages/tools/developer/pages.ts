import type { ToolPages } from '@/presentation/routing/tool_pages'

const fourthBatch = () => import('./fourth_batch_developer_page').then((m) => m.FourthBatchDeveloperPage)
const fifthBatch = () => import('./fifth_batch_developer_page').then((m) => m.FifthBatchDeveloperPage)
const references = () => import('./developer_reference_page').then((m) => m.DeveloperReferencePage)

export const pages: ToolPages = {
  'base32-codec': fifthBatch,
  'base58-codec': fifthBatch,
  'browser-fingerprint': () => import('./browser_fingerprint_page').then((m) => m.BrowserFingerprintPage),
  'chmod-calculator': fourthBatch,
  'cidr-range-calculator': fifthBatch,
  'curl-command-parser': fifthBatch,
  'dns-record-reference': fifthBatch,
  'hash-file-checker': () => import('./hash_file_checker_page').then((m) => m.HashFileCheckerPage),
  'hex-text-codec': fifthBatch,
  'hmac-generator': fifthBatch,
  'html-entity-codec': fourthBatch,
  'http-auth-header-generator': fifthBatch,
  'http-debugger': () => import('./http_debugger_page').then((m) => m.HttpDebuggerPage),
  'http-header-parser': fifthBatch,
  'http-status-reference': references,
  'ip-binary-analyzer': fifthBatch,
  'ipv4-subnet-calculator': fifthBatch,
  'ipv6-subnet-calculator': fifthBatch,
  'json-to-yaml': fourthBatch,
  'jwt-decoder': fourthBatch,
  'mac-generator': () => import('./mac_address_generator_page').then((m) => m.MacAddressGeneratorPage),
  'mime-type-reference': references,
  'number-sequence-generator': fourthBatch,
  'password-strength-analyzer': fifthBatch,
  'port-reference': fifthBatch,
  'query-string-parser': fourthBatch,
  'semver-comparator': fourthBatch,
  'string-escape-tool': fourthBatch,
  'totp-generator': fifthBatch,
  'url-structure-analyzer': fifthBatch,
  'user-agent-generator': () => import('./user_agent_generator_page').then((m) => m.UserAgentGeneratorPage),
  'user-agent-parser': () => import('./user_agent_parser_page').then((m) => m.UserAgentParserPage),
  'x509-certificate-parser': fifthBatch,
  'yaml-to-json': fourthBatch,
}
