import ArticleRounded from '@mui/icons-material/ArticleRounded'
import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import ShuffleRounded from '@mui/icons-material/ShuffleRounded'
import SortByAlphaRounded from '@mui/icons-material/SortByAlphaRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import { countCodePoints } from '@/core/text'
import { reshapeTextService as service } from '@/platform/workers/text/reshape_text_worker'
import { choice, line, seed, slider, toggle } from '@/presentation/models/fields'
import type { Fields } from '@/presentation/models/form'
import { nothing } from '@/presentation/models/use_tool_task'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { type TextForm, TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const tool = <F extends Fields, T extends string = 'text'>({ result, ...row }: TextForm<F, T>) =>
  textForm<F, T>({
    done: (text) => (text ? `处理完成，共 ${countCodePoints(text)} 个字符` : nothing('处理完成，结果为空')),
    failed: '输入格式有误：',
    result: { file: fileKinds.txt, ...result },
    ...row,
  })

const tools = {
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
    operate: ({ text, style }, signal) => service.run('convertCase', [text, style], signal),
  }),
  'text-sorter': tool({
    action: ['开始排序', SortByAlphaRounded],
    fields: {
      mode: choice('处理方式', { ascending: '升序', descending: '降序', numeric: '数字', length: '长度' }),
      ignoreCase: toggle('忽略英文大小写', true),
      removeBlank: toggle('移除空行'),
    },
    operate: ({ text, ...options }, signal) => service.run('sortLines', [text, options], signal),
  }),
  'text-reverser': tool({
    action: ['应用处理', SwapVertRounded],
    fields: { mode: choice('处理方式', { characters: '全部字符', lineCharacters: '逐行字符', lineOrder: '行顺序' }) },
    operate: ({ text, mode }, signal) => service.run('reverse', [text, mode], signal),
  }),
  'text-shuffler': tool({
    action: ['随机打乱', ShuffleRounded],
    fields: { seed },
    operate: ({ text, seed }, signal) => service.run('shuffleLines', [text, seed], signal),
  }),
  'text-prefix-suffix': tool({
    action: ['应用处理', FormatIndentIncreaseRounded],
    settingsTitle: '行装饰设置',
    fields: {
      prefix: line('前缀', { half: true }),
      suffix: line('后缀', { half: true }),
      skipBlank: toggle('跳过空行', true),
    },
    operate: ({ text, ...options }, signal) => service.run('decorateLines', [text, options], signal),
  }),
  'blank-line-cleaner': tool({
    action: ['应用处理', CleaningServicesRounded],
    fields: {
      blankLines: choice('空行', { remove: '删除空行', keep: '保留空行' }),
      trim: toggle('清理行首尾空格', true),
      collapseSpaces: toggle('合并连续空格'),
    },
    operate: ({ text, blankLines, ...options }, signal) =>
      service.run('cleanWhitespace', [text, { ...options, removeEmpty: blankLines === 'remove' }], signal),
  }),
  'text-truncator': tool({
    action: ['应用截取', ContentCutRounded],
    settingsTitle: '截取规则',
    fields: {
      maxLength: slider('最大长度', 80, { min: 10, max: 500, step: 10, unit: '字' }),
      ellipsis: line('省略符', { hint: '...' }),
      keepWords: toggle('尽量保留完整单词', true),
    },
    operate: ({ text, ...options }, signal) =>
      service.run('truncate', [text, { ...options, ellipsis: options.ellipsis || '...' }], signal),
  }),
  'slug-generator': tool({
    action: ['生成 Slug', LinkRounded],
    fields: { separator: choice('分隔符', { '-': '连字符 -', _: '下划线 _' }), lowerCase: toggle('转换为小写', true) },
    operate: ({ text, ...options }, signal) => service.run('slugify', [text, options], signal),
    result: { title: 'Slug 结果' },
  }),
  'lorem-generator': tool({
    action: ['生成文本', ArticleRounded],
    settingsTitle: '生成规格',
    texts: {},
    fields: {
      paragraphs: slider('段落数', 10, { min: 1, max: 10, unit: '段' }),
      sentences: choice('每段句数', { 2: '2 句/段', 3: '3 句/段', 4: '4 句/段', 5: '5 句/段' }, { start: '2' }),
      seed,
    },
    operate: ({ sentences, ...options }, signal) =>
      service.run('lorem', [{ ...options, sentences: Number(sentences) }], signal),
  }),
}

export const FourthBatchTextPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
