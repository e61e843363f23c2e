import ArticleRounded from '@mui/icons-material/ArticleRounded'
import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import ShuffleRounded from '@mui/icons-material/ShuffleRounded'
import SortByAlphaRounded from '@mui/icons-material/SortByAlphaRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import { FormatError } from '@/core/errors'
import type { LongText } from '@/core/long_text'
import { parseInteger } from '@/core/number_text'
import { trim } from '@/core/text'
import * as FourthBatchTextTools from '@/domain/services/text/fourth_batch_text_tools'
import { compute } from '@/platform/workers/compute'
import { fourthBatchTextWorker } from '@/platform/workers/fourth_batch_text_worker'
import type { Given } from '@/platform/workers/run_in_worker'
import type { IconSource } from '@/presentation/widgets/icon'
import { type Control, field, segments, slider, toggle } from './fourth_batch_text_controls'

type Service = typeof FourthBatchTextTools

/** One operation of the service, ready to run. */
export function operation<Name extends keyof Service>(name: Name, ...args: Given<Parameters<Service[Name]>>) {
  return (signal: AbortSignal) => compute(FourthBatchTextTools, fourthBatchTextWorker, name, args, signal)
}

export interface TextTool<Values = Readonly<Record<string, unknown>>> {
  readonly action: string
  readonly icon: IconSource
  readonly controlsTitle: string
  readonly controls: { readonly [Name in keyof Values]: Control<Values[Name]> }
  readonly resultTitle?: string
  /** Makes its text from the settings alone. */
  readonly needsNoText?: boolean
  operate(text: LongText, values: Values): (signal: AbortSignal) => Promise<string>
}

/** Ties the settings that `operate` gets to the controls. */
function textTool<Values extends Readonly<Record<string, unknown>>>(tool: TextTool<Values>): TextTool {
  return tool
}

const seedField = field('固定随机种子（可选）', { inputMode: 'numeric' })

function seedOf(written: string): bigint | undefined {
  if (trim(written) === '') return undefined
  const seed = parseInteger(trim(written))
  if (seed === undefined) throw new FormatError('随机种子必须是整数，例如 42')
  return seed
}

export const textTools: Readonly<Record<string, TextTool>> = {
  'case-converter': textTool({
    action: '应用处理',
    icon: TextFieldsRounded,
    controlsTitle: '处理方式',
    controls: {
      style: segments(
        '处理方式',
        { uppercase: '大写', lowercase: '小写', title: '标题', sentence: '句首', swap: '反转' },
        'uppercase',
      ),
    },
    operate: (text, { style }) => operation('convertCase', text, style),
  }),
  'text-sorter': textTool({
    action: '开始排序',
    icon: SortByAlphaRounded,
    controlsTitle: '处理方式',
    controls: {
      mode: segments(
        '处理方式',
        { ascending: '升序', descending: '降序', numeric: '数字', length: '长度' },
        'ascending',
      ),
      ignoreCase: toggle('忽略英文大小写', true),
      removeBlank: toggle('移除空行', false),
    },
    operate: (text, options) => operation('sortLines', text, options),
  }),
  'text-reverser': textTool({
    action: '应用处理',
    icon: SwapVertRounded,
    controlsTitle: '处理方式',
    controls: {
      mode: segments(
        '处理方式',
        { characters: '全部字符', lineCharacters: '逐行字符', lineOrder: '行顺序' },
        'characters',
      ),
    },
    operate: (text, { mode }) => operation('reverse', text, mode),
  }),
  'text-shuffler': textTool({
    action: '随机打乱',
    icon: ShuffleRounded,
    controlsTitle: '处理方式',
    controls: { seed: seedField },
    operate: (text, { seed }) => operation('shuffleLines', text, seedOf(seed)),
  }),
  'text-prefix-suffix': textTool({
    action: '应用处理',
    icon: FormatIndentIncreaseRounded,
    controlsTitle: '行装饰设置',
    controls: { prefix: field('前缀'), suffix: field('后缀'), skipBlank: toggle('跳过空行', true) },
    operate: (text, options) => operation('decorateLines', text, options),
  }),
  'blank-line-cleaner': textTool({
    action: '应用处理',
    icon: CleaningServicesRounded,
    controlsTitle: '处理方式',
    controls: {
      blankLines: segments('空行', { remove: '删除空行', keep: '保留空行' }, 'remove'),
      trim: toggle('清理行首尾空格', true),
      collapseSpaces: toggle('合并连续空格', false),
    },
    operate: (text, { blankLines, ...options }) =>
      operation('cleanWhitespace', text, { ...options, removeEmpty: blankLines === 'remove' }),
  }),
  'text-truncator': textTool({
    action: '应用截取',
    icon: ContentCutRounded,
    controlsTitle: '截取规则',
    controls: {
      maxLength: slider('最大长度', { min: 10, max: 500, step: 10, unit: '字', initial: 80 }),
      ellipsis: field('省略符', { placeholder: '...' }),
      keepWords: toggle('尽量保留完整单词', true),
    },
    operate: (text, { ellipsis, ...options }) =>
      operation('truncate', text, { ...options, ellipsis: ellipsis || '...' }),
  }),
  'slug-generator': textTool({
    action: '生成 Slug',
    icon: LinkRounded,
    controlsTitle: '处理方式',
    controls: {
      separator: segments('分隔符', { '-': '连字符 -', _: '下划线 _' }, '-'),
      lowerCase: toggle('转换为小写', true),
    },
    resultTitle: 'Slug 结果',
    operate: (text, options) => operation('slugify', text, options),
  }),
  'lorem-generator': textTool({
    action: '生成文本',
    icon: ArticleRounded,
    controlsTitle: '生成规格',
    controls: {
      paragraphs: slider('段落数', { min: 1, max: 10, step: 1, unit: '段', initial: 10 }),
      sentences: segments('每段句数', { 2: '2 句/段', 3: '3 句/段', 4: '4 句/段', 5: '5 句/段' }, '2'),
      seed: seedField,
    },
    needsNoText: true,
    operate: (_, { paragraphs, sentences, seed }) =>
      operation('lorem', { paragraphs, sentences: Number(sentences), seed: seedOf(seed) }),
  }),
}
