import AccountTreeRounded from '@mui/icons-material/AccountTreeRounded'
import AdminPanelSettingsRounded from '@mui/icons-material/AdminPanelSettingsRounded'
import CodeRounded from '@mui/icons-material/CodeRounded'
import CompareArrowsRounded from '@mui/icons-material/CompareArrowsRounded'
import FormatListNumberedRounded from '@mui/icons-material/FormatListNumberedRounded'
import KeyRounded from '@mui/icons-material/KeyRounded'
import PasswordRounded from '@mui/icons-material/PasswordRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import { FormatError } from '@/core/errors'
import { numberText, parseNumber, plainNumber, type WholeOrReal } from '@/core/number_text'
import { trim } from '@/core/text'
import { chmod, chmodSymbolic, compareSemver, numberSequence } from '@/domain/services/developer/conversion_tools'
import { developerService as service } from '@/platform/workers/developer/developer_worker'
import { yamlService } from '@/platform/workers/developer/yaml_worker'
import { choice, line, onlyIf, required, toggle } from '@/presentation/models/fields'
import type { Field, Fields } from '@/presentation/models/form'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { type TextForm, TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const saved = '导出结果'
const placeholder = '执行后可在这里检查并复制结果'

const tool = <F extends Fields, T extends string = 'text'>({ result, ...row }: TextForm<F, T>) =>
  textForm<F, T>({
    failed: '输入格式有误：',
    result: { placeholder, file: { ...fileKinds.txt, label: saved }, ...result },
    ...row,
  })

const document = { minLines: 9, maxLines: 18, monospace: true, needsWords: true }
const snippet = { title: '输入内容', hint: '输入需要转换的文本', minLines: 2, maxLines: 4, needsWords: true }

/** 0 to 7, with the rights that each stands for. */
const rights = Object.fromEntries(
  Array.from({ length: 8 }, (_, digit) => [digit, `${digit}\u00a0\u00a0${chmodSymbolic(digit).slice(-3)}`]),
)
const rightsOf = (label: string, start: string) => ({
  ...choice(label, rights, { kind: 'list', start }),
  third: true,
})

/** Also tells 1 from 1.0. */
const sequenceNumber = (label: string, hint: string): Field<string, WholeOrReal> => ({
  // The decimal keyboard of some phones has no minus sign.
  ...line(label, { hint, inputMode: 'text' }),
  third: true,
  read(shown) {
    if (trim(shown) === '') throw new FormatError(`请输入${label}`)
    const value = parseNumber(plainNumber(shown) ?? shown)
    if (value === undefined || !Number.isFinite(Number(value))) throw new FormatError(`${label}不是有效的数字`)
    return value
  },
})

const tools = {
  'jwt-decoder': tool({
    action: ['解析 JWT', KeyRounded],
    texts: {
      text: {
        ...document,
        title: 'JWT Token',
        subtitle: '仅解析本地内容，不验证签名，也不会发送到服务器',
        hint: 'eyJhbGciOiJIUzI1NiJ9...',
        icon: PasswordRounded,
      },
    },
    operate: ({ text }, signal) => service.run('decodeJwt', [text], signal),
    result: { title: 'Token 解析结果', monospace: true, file: fileKinds.json },
  }),
  'query-string-parser': tool({
    action: ['解析参数', AccountTreeRounded],
    texts: {
      text: {
        ...snippet,
        title: 'URL 或查询字符串',
        hint: 'https://example.com/?page=2&tag=news',
        monospace: true,
      },
    },
    operate: ({ text }, signal) => service.run('parseQuery', [text], signal),
    result: { title: '参数解析结果', monospace: true, file: fileKinds.json },
  }),
  'json-to-yaml': tool({
    action: ['开始转换', SwapHorizRounded],
    texts: { text: { ...document, title: 'JSON 内容', hint: '{\n  "name": "tessel",\n  "enabled": true\n}' } },
    operate: ({ text }, signal) => service.run('jsonToYaml', [text], signal),
    result: { title: 'YAML 结果', monospace: true, file: { ...fileKinds.yaml, label: saved } },
  }),
  'yaml-to-json': tool({
    action: ['开始转换', SwapHorizRounded],
    settingsTitle: '转换设置',
    fields: { indented: toggle('格式化 JSON', true, '使用两个空格缩进输出') },
    texts: {
      text: {
        ...document,
        title: 'YAML 内容',
        subtitle: '用 --- 隔开的多个文档会合成一个列表',
        hint: 'name: tessel\nenabled: true',
      },
    },
    operate: ({ text, indented }, signal) => yamlService.run('yamlToJson', [text, indented], signal),
    result: { title: 'JSON 结果', monospace: true, file: { ...fileKinds.json, label: saved } },
  }),
  'html-entity-codec': tool({
    action: ({ mode }) => [mode === 'encode' ? '开始编码' : '开始解码', CodeRounded],
    settingsTitle: '转换设置',
    fields: { mode: choice('转换设置', { encode: '编码', decode: '解码' }) },
    texts: { text: snippet },
    operate: ({ text, mode }, signal) =>
      service.run(mode === 'encode' ? 'encodeHtmlEntities' : 'decodeHtmlEntities', [text], signal),
    result: { title: '转换结果' },
  }),
  'string-escape-tool': tool({
    action: ({ mode }) => [mode === 'escape' ? '开始编码' : '开始解码', CodeRounded],
    settingsTitle: '转换设置',
    fields: {
      mode: choice('转换设置', { escape: '转义', unescape: '反转义' }),
      json: onlyIf('mode', 'escape', toggle('JSON 转义规则', true, '适用于 JSON 字符串和多数编程语言')),
    },
    texts: { text: { ...snippet, monospace: true } },
    operate: ({ text, mode, json = true }, signal) =>
      mode === 'escape'
        ? service.run('escapeString', [text, json], signal)
        : service.run('unescapeString', [text], signal),
    result: { title: '转换结果', monospace: true },
  }),
  'chmod-calculator': tool({
    action: ['生成权限', AdminPanelSettingsRounded],
    settingsTitle: '访问权限',
    fields: { owner: rightsOf('所有者', '7'), group: rightsOf('用户组', '5'), other: rightsOf('其他人', '5') },
    texts: {},
    operate({ owner, group, other }) {
      const mode = chmod(Number(owner), Number(group), Number(other))
      const digits = String(mode).padStart(3, '0')
      return `${digits}\n${chmodSymbolic(mode)}\nchmod ${digits} <文件路径>`
    },
    result: { title: '权限与命令', monospace: true },
  }),
  'semver-comparator': tool({
    action: ['比较版本', CompareArrowsRounded],
    settingsTitle: '待比较版本',
    fields: {
      a: required(line('版本 A', { hint: '1.2.0', half: true })),
      b: required(line('版本 B', { hint: '1.3.0-beta.1', half: true })),
    },
    texts: {},
    operate({ a, b }) {
      const sign = { [-1]: '<', 0: '=', 1: '>' }[compareSemver(a, b)]
      return `${trim(a)} ${sign} ${trim(b)}`
    },
    result: { title: '版本关系' },
  }),
  'number-sequence-generator': tool({
    action: ['生成序列', FormatListNumberedRounded],
    settingsTitle: '序列范围',
    fields: {
      start: sequenceNumber('起始值', '1'),
      end: sequenceNumber('结束值', '100'),
      step: sequenceNumber('步长', '1'),
      separator: choice('分隔方式', { '\n': '逐行', ', ': '逗号', ' ': '空格' }),
    },
    texts: {},
    operate: ({ start, end, step, separator }) => numberSequence(start, end, step).map(numberText).join(separator),
    result: { title: '生成序列' },
  }),
}

export const FourthBatchDeveloperPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
