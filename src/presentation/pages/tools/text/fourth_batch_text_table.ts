import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import ShuffleRounded from '@mui/icons-material/ShuffleRounded'
import SortByAlphaRounded from '@mui/icons-material/SortByAlphaRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import type { LongText } from '@/core/long_text'
import { choice, type Fields, line, seed, slider, toggle, type Values } from '@/presentation/models/fields'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { operation } from './fourth_batch_text_page'

export interface TextTool<F extends Fields = Fields> {
  readonly action: readonly [label: string, icon: IconSource]
  readonly controlsTitle?: string
  readonly resultTitle?: string
  readonly fields: F
  readonly operate: (text: LongText, values: Values<F>) => (signal: AbortSignal) => Promise<string>
}

const tool = <F extends Fields>(row: TextTool<F>) => row as unknown as TextTool

export const textTools: Readonly<Record<string, TextTool>> = {
  'case-converter': tool({
    action: ['应用处理', TextFieldsRounded],
    fields: {
      style: choice('处理方式', {
        uppercase: '大写',
        lowercase: '小写',
        title: '标题',
        sentence: '句首',
        swap: '反转',
      }),
    },
    operate: (text, { style }) => operation('convertCase', text, style),
  }),
  'text-sorter': tool({
    action: ['开始排序', SortByAlphaRounded],
    fields: {
      mode: choice('处理方式', { ascending: '升序', descending: '降序', numeric: '数字', length: '长度' }),
      ignoreCase: toggle('忽略英文大小写', true),
      removeBlank: toggle('移除空行'),
    },
    operate: (text, options) => operation('sortLines', text, options),
  }),
  'text-reverser': tool({
    action: ['应用处理', SwapVertRounded],
    fields: { mode: choice('处理方式', { characters: '全部字符', lineCharacters: '逐行字符', lineOrder: '行顺序' }) },
    operate: (text, { mode }) => operation('reverse', text, mode),
  }),
  'text-shuffler': tool({
    action: ['随机打乱', ShuffleRounded],
    fields: { seed },
    operate: (text, { seed }) => operation('shuffleLines', text, seed),
  }),
  'text-prefix-suffix': tool({
    action: ['应用处理', FormatIndentIncreaseRounded],
    controlsTitle: '行装饰设置',
    fields: {
      prefix: line('前缀', { half: true }),
      suffix: line('后缀', { half: true }),
      skipBlank: toggle('跳过空行', true),
    },
    operate: (text, options) => operation('decorateLines', text, options),
  }),
  'blank-line-cleaner': tool({
    action: ['应用处理', CleaningServicesRounded],
    fields: {
      blankLines: choice('空行', { remove: '删除空行', keep: '保留空行' }),
      trim: toggle('清理行首尾空格', true),
      collapseSpaces: toggle('合并连续空格'),
    },
    operate: (text, { blankLines, ...options }) =>
      operation('cleanWhitespace', text, { ...options, removeEmpty: blankLines === 'remove' }),
  }),
  'text-truncator': tool({
    action: ['应用截取', ContentCutRounded],
    controlsTitle: '截取规则',
    fields: {
      maxLength: slider('最大长度', 80, { min: 10, max: 500, step: 10, unit: '字' }),
      ellipsis: line('省略符', { hint: '...' }),
      keepWords: toggle('尽量保留完整单词', true),
    },
    operate: (text, options) => operation('truncate', text, { ...options, ellipsis: options.ellipsis || '...' }),
  }),
  'slug-generator': tool({
    action: ['生成 Slug', LinkRounded],
    resultTitle: 'Slug 结果',
    fields: { separator: choice('分隔符', { '-': '连字符 -', _: '下划线 _' }), lowerCase: toggle('转换为小写', true) },
    operate: (text, options) => operation('slugify', text, options),
  }),
}
