import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import type * as FifthBatchDeveloperTools from '@/domain/services/developer/inspection_tools'
import { httpAuthHeader, passwordStrength, totp, totpEnd } from '@/domain/services/developer/inspection_tools'
import type { Report } from '@/domain/services/developer/report'
import { certificateText } from '@/domain/services/developer/x509'
import { certificateFiles } from '@/platform/files/import_filters'
import { developerService as service } from '@/platform/workers/developer/developer_worker'
import { yamlService } from '@/platform/workers/developer/yaml_worker'
import { choice, line, onlyIf, required, secret } from '@/presentation/models/fields'
import type { Fields, Options } from '@/presentation/models/form'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import {
  type TextForm,
  TextFormPage,
  type TextResult,
  type TextSource,
  textForm,
} from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const input = { title: '输入内容', hint: '输入或粘贴内容', minLines: 4 }
const code = { ...input, monospace: true }

const tool = <F extends Fields, T extends string>({ result, ...row }: Omit<TextForm<F, T>, 'action'>) =>
  textForm<F, T>({
    action: ['开始处理', PlayArrowRounded],
    result: { placeholder: '完成操作后在这里查看结果', file: fileKinds.txt, ...result },
    ...row,
  })

/** The operations that make such a result of one text. */
type Operation<Result> = {
  [Name in keyof Operations]: Operations[Name] extends (text: string) => Result ? Name : never
}[keyof Operations]
type Operations = typeof FifthBatchDeveloperTools

/** Says what it has found out about a text; the file holds the same as JSON. */
const analysis = (operation: Operation<Report>, look: Partial<TextSource> = {}) =>
  tool({
    texts: { text: { ...input, ...look } },
    operate: ({ text }, signal) => service.run(operation, [text], signal),
    result: { file: fileKinds.json },
  })

/** Turns one kind of text into another; the choice names the way. */
const conversion = <Name extends Operation<string>>(operations: Options<Name>) =>
  tool({
    fields: { operation: choice('处理方式', operations) },
    texts: { text: code },
    operate: ({ text, operation }, signal) =>
      // A copied code often ends with a line break.
      service.run<Operation<string>>(operation, [operation === 'decodeBase58' ? trim(String(text)) : text], signal),
    result: { monospace: true },
  })

/** The code follows the clock while it is on the page. */
function currentCode(key: string): TextResult {
  const code = totp(key)
  return {
    text: `当前验证码：${code}\n有效期：30 秒/次\n算法：HMAC-SHA1\n提示：验证码随时间自动刷新，复制后请尽快使用`,
    file: JSON.stringify({ code, periodSeconds: 30, algorithm: 'HMAC-SHA1' }, null, 2),
    copy: code,
    renewal: { at: totpEnd(), make: () => currentCode(key) },
  }
}

const tools = {
  'http-header-parser': analysis('parseHttpHeaders', code),
  'curl-command-parser': analysis('parseCurl', code),
  'url-structure-analyzer': analysis('analyzeUrl', code),
  'x509-certificate-parser': analysis('parseX509', {
    importAs: certificateText,
    ...code,
    title: 'PEM 证书',
    minLines: 10,
    importFrom: certificateFiles,
  }),
  'http-auth-header-generator': tool({
    fields: {
      scheme: choice('处理方式', { Basic: 'Basic', Bearer: 'Bearer', 'API Key': 'API Key' }),
      first: onlyIf('scheme', ['Basic', 'API Key'], line('用户名、Token 或 Header 名称')),
      token: onlyIf('scheme', 'Bearer', secret('用户名、Token 或 Header 名称')),
      second: onlyIf('scheme', ['Basic', 'API Key'], secret('密码或 Header 值')),
    },
    texts: {},
    operate({ scheme, token = '', first = token, second = '' }) {
      // Some services want a password alone.
      if (scheme === 'Basic' && !first && !second) throw new FormatError('请输入用户名或密码')
      const header = httpAuthHeader(scheme, first, second)
      return { text: `生成的认证头：\n${header}\n复制后添加到请求头即可完成认证`, copy: header }
    },
  }),
  'jsonpath-query': tool({
    settingsTitle: 'JSONPath 表达式',
    settingsSubtitle: '可用 .name、[0]、[*]，中文字段写作 ["价格"]',
    fields: { path: line('表达式', { hint: '$.items[0].name', monospace: true }) },
    texts: { text: code },
    async operate({ text, path }, signal) {
      const run = /match|search/.test(path) ? service.runRegex : service.run
      const found = await run('jsonPath', [text, path], signal)
      return { ...found, copy: found.file }
    },
    result: { monospace: true, file: fileKinds.json },
  }),
  'json-schema-validator': tool({
    texts: {
      data: { ...code, title: '待校验 JSON' },
      schema: { ...code, title: 'JSON Schema', minLines: 7, maxLines: 12, optional: true },
    },
    operate({ data, schema }, signal) {
      if (trim(String(schema)) === '') throw new FormatError('请输入 JSON Schema')
      // A pattern can take for ever, also one of "patternProperties" and one whose name is written with escapes.
      return /pattern|\\/.test(String(schema))
        ? service.runRegex('validateJsonSchema', [data, schema], signal)
        : service.run('validateJsonSchema', [data, schema], signal)
    },
    result: { file: fileKinds.json },
  }),
  'yaml-formatter': tool({
    settingsSubtitle: ({ style }) =>
      style === 'compressed' ? '得到一行 JSON，注释不会保留' : '统一缩进，注释和顺序不变',
    fields: { style: choice('处理方式', { indented: '格式化', compressed: '压缩' }) },
    texts: { text: code },
    operate: ({ text, style }, signal) => yamlService.run('formatYaml', [text, style === 'compressed'], signal),
    // Compressed it is YAML as well.
    result: { monospace: true, file: fileKinds.yaml },
  }),
  'toml-json-converter': conversion({ tomlToJson: '转 JSON', jsonToToml: '从 JSON' }),
  'ini-json-converter': conversion({ iniToJson: '转 JSON', jsonToIni: '从 JSON' }),
  'base32-codec': conversion({ encodeBase32: '编码', decodeBase32: '解码' }),
  'base58-codec': conversion({ encodeBase58: '编码', decodeBase58: '解码' }),
  'hex-text-codec': conversion({ encodeHex: '编码', decodeHex: '解码' }),
  'hmac-generator': tool({
    fields: { algorithm: choice('处理方式', { 'SHA-256': 'SHA-256', 'SHA-512': 'SHA-512' }), key: secret('HMAC 密钥') },
    texts: { text: { ...input, title: '消息内容' } },
    async operate({ text, key, algorithm }, signal) {
      const digest = await service.run('hmac', [text, key, algorithm], signal)
      return { text: `HMAC-${algorithm.replace('-', '')} 计算结果：\n${digest}`, copy: digest }
    },
  }),
  'ipv4-subnet-calculator': analysis('ipv4Subnet', { subtitle: '例如 192.168.1.10/24' }),
  'ipv6-subnet-calculator': analysis('ipv6Subnet', { subtitle: '例如 2001:db8::1/64' }),
  'cidr-range-calculator': analysis('cidrRange', { subtitle: '例如 10.0.0.0/8 或 2001:db8::/32' }),
  'ip-binary-analyzer': analysis('ipBinary', { subtitle: '例如 192.168.1.10' }),
  'password-strength-analyzer': tool({
    settingsTitle: '输入内容',
    fields: { password: secret('密码') },
    texts: {},
    operate: ({ password }) => passwordStrength(password),
    result: { file: fileKinds.json },
  }),
  'totp-generator': tool({
    settingsTitle: 'Base32 密钥',
    fields: { key: required(secret('密钥')) },
    texts: {},
    operate: ({ key }) => currentCode(key),
    result: { file: fileKinds.json },
  }),
}

export const FifthBatchDeveloperPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
