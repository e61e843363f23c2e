import CleaningServicesRounded from '@mui/icons-material/CleaningServicesRounded'
import CodeRounded from '@mui/icons-material/CodeRounded'
import FilterAltRounded from '@mui/icons-material/FilterAltRounded'
import FindReplaceRounded from '@mui/icons-material/FindReplaceRounded'
import FormatIndentIncreaseRounded from '@mui/icons-material/FormatIndentIncreaseRounded'
import FormatListBulletedRounded from '@mui/icons-material/FormatListBulletedRounded'
import LayersClearRounded from '@mui/icons-material/LayersClearRounded'
import SpellcheckRounded from '@mui/icons-material/SpellcheckRounded'
import { FormatError } from '@/core/errors'
import { countLines, trim } from '@/core/text'
import { developerTextService } from '@/platform/workers/text/developer_text_worker'
import { textService } from '@/platform/workers/text/text_worker'
import { choice, line, lines, onlyIf, toggle } from '@/presentation/models/fields'
import { nothing } from '@/presentation/models/use_tool_task'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { copyResult, TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const placeholder = '结果会显示在这里'
const file = fileKinds.txt

const tools = {
  'line-cleaner': textForm({
    action: ['清理文本', CleaningServicesRounded],
    texts: {
      text: { title: '原始文本', hint: '粘贴带有空行、首尾空格或连续空格的文本', missing: '请输入需要清理的文本' },
    },
    fields: {
      trim: toggle('去除行首尾空格', true),
      removeEmpty: toggle('移除空行', true),
      collapseSpaces: toggle('连续空格合并为一个'),
    },
    async operate({ text, ...options }, signal) {
      const cleaned = await textService.run('cleanLines', [text, options], signal)
      return { text: cleaned, notice: `清理完成，行数 ${countLines(String(text))} → ${countLines(cleaned)}` }
    },
    result: { title: '清理结果', placeholder, copied: '清理结果已复制', file },
    secondary: copyResult,
  }),
  'line-decorator': textForm({
    action: ['应用到每一行', FormatIndentIncreaseRounded],
    settingsTitle: '行装饰设置',
    texts: { text: { title: '输入行', hint: '输入文本', missing: '请输入至少一行文本' } },
    fields: {
      prefix: line('行前缀', { hint: '例如：[', half: true }),
      suffix: line('行后缀', { hint: '例如：],', half: true }),
      skipEmpty: toggle('跳过空行', true),
      numbered: toggle('自动添加连续行号'),
    },
    onError: 'keep',
    async operate({ text, ...options }, signal) {
      if (!options.prefix && !options.suffix && !options.numbered) throw new FormatError('请输入前缀、后缀或开启行号')
      const decorated = await textService.run('decorateLines', [text, options], signal)
      return { text: decorated, notice: `已处理 ${countLines(String(text))} 行` }
    },
    result: { placeholder, copied: '处理结果已复制', file },
    secondary: copyResult,
  }),
  'text-to-list': textForm({
    action: ['转换为列表', FormatListBulletedRounded],
    texts: { text: { title: '逐行项目', hint: '每行输入一个项目', missing: '请输入逐行文本' } },
    fields: {
      style: choice('列表样式', { bullets: '项目符号', numbered: '编号', comma: '逗号', json: 'JSON' }),
      trim: toggle('清理项目首尾空格', true),
      ignoreEmpty: toggle('忽略空项目', true),
    },
    dropsResult: ['style'],
    operate: ({ text, ...options }, signal) => textService.run('toList', [text, options], signal),
    done: '列表转换完成',
    result: ({ style }) => ({
      title: '列表结果',
      placeholder,
      copied: '列表已复制',
      monospace: style === 'json',
      file,
    }),
    secondary: { ...copyResult, label: '复制列表' },
  }),
  'text-replace': textForm({
    action: ['执行替换', FindReplaceRounded],
    texts: { text: { title: '原始文本', hint: '输入文本', missing: '请输入文本' } },
    fields: {
      search: line('查找', { half: true }),
      replacement: line('替换为', { half: true }),
      useRegex: toggle('使用正则表达式'),
      caseSensitive: toggle('区分大小写', true),
    },
    onError: 'keep',
    async operate({ text, ...options }, signal) {
      const run = options.useRegex ? textService.runRegex : textService.run
      const replaced = await run('replace', [text, options], signal)
      const isFound = !text.equals(replaced)
      const meansBreak = !options.useRegex && /\\[nt]/.test(isFound ? options.replacement : options.search)
      const advice = meansBreak ? '。要让 \\n 表示换行，请打开“使用正则表达式”' : ''
      return {
        text: replaced,
        notice: isFound ? `替换完成${advice}` : nothing(`没有找到匹配内容${advice}`),
      }
    },
    result: { title: '替换结果', placeholder, copied: '替换结果已复制', file },
    secondary: {
      label: '结果转为输入',
      needsResult: true,
      run({ texts, task }) {
        texts.text.value = task.result?.text ?? ''
        task.dropResult()
      },
    },
  }),
  'keyword-filter': textForm({
    action: ['筛选文本行', FilterAltRounded],
    settingsTitle: '筛选规则',
    texts: { text: { title: '待筛选文本', hint: '每行作为一个筛选项目', missing: '请输入文本' } },
    fields: {
      keywords: lines('关键词', { hint: '使用逗号或换行分隔' }),
      matches: choice('匹配行', { keep: '保留匹配行', drop: '排除匹配行' }),
      requireAll: toggle('必须包含全部关键词'),
      caseSensitive: toggle('区分大小写'),
    },
    onError: 'keep',
    async operate({ text, keywords, matches, ...options }, signal) {
      const rules = { ...options, keepMatches: matches === 'keep', keywords: keywordsIn(keywords) }
      const kept = await textService.run('filterLinesByKeywords', [text, rules], signal)
      return {
        text: kept,
        notice: kept ? `筛选完成，保留 ${countLines(kept)} 行` : nothing('筛选完成，保留 0 行'),
      }
    },
    result: { title: '筛选结果', placeholder, copied: '筛选结果已复制', file },
    secondary: copyResult,
  }),
  'css-to-js': textForm({
    action: ['转换 CSS', CodeRounded],
    texts: {
      css: {
        title: 'CSS 声明',
        hint: '.card {\n  background-color: #fff;\n  border-radius: 8px;\n}',
        missing: '没有找到有效的 CSS 属性声明',
        monospace: true,
      },
    },
    fields: { style: choice('代码形式', { domJavaScript: 'DOM style', reactObject: 'React 对象' }) },
    dropsResult: true,
    onError: 'keep',
    operate: ({ css, style }, signal) => developerTextService.run('cssToJavaScript', [css, style], signal),
    done: 'CSS 属性转换完成',
    result: { title: 'JavaScript 代码', placeholder, copied: '代码已复制', monospace: true, file },
    secondary: { ...copyResult, label: '复制代码' },
  }),
  'english-text-converter': textForm({
    action: ['转换英文格式', SpellcheckRounded],
    settingsTitle: '转换模式',
    texts: {
      text: { title: '英文文本', hint: 'The quick brown fox jumps over the lazy dog.', missing: '请输入英文文本' },
    },
    fields: {
      style: choice(
        '转换模式',
        {
          uppercase: 'UPPERCASE',
          lowercase: 'lowercase',
          title: 'Title Case',
          sentence: 'Sentence case',
          invert: 'sWAP cASE',
        },
        { start: 'title' },
      ),
    },
    dropsResult: true,
    async operate({ text, style }, signal) {
      const converted = await developerTextService.run('convertEnglish', [text, style], signal)
      return { text: converted, notice: text.equals(converted) ? nothing('文本已经是目标格式') : '英文格式转换完成' }
    },
    result: { title: '转换结果', placeholder, copied: '转换结果已复制', file },
    secondary: copyResult,
  }),
  'html-tag-remover': textForm({
    action: ['移除标签', LayersClearRounded],
    texts: {
      html: {
        title: 'HTML 输入',
        hint: '<p>Hello <strong>Tessel</strong></p>',
        missing: '请输入 HTML 内容',
        monospace: true,
      },
    },
    fields: {
      mode: choice('移除范围', { all: '移除全部标签', named: '移除指定标签' }),
      names: onlyIf('mode', 'named', line('标签名称', { hint: 'div, span, p', start: 'span, div' })),
    },
    dropsResult: ['mode'],
    onError: 'keep',
    async operate({ html, names }, signal) {
      const text = await developerTextService.run('removeHtmlTags', [html, names?.split(/[,，\s]+/)], signal)
      return { text, notice: html.equals(text) ? nothing('没有找到符合条件的标签') : 'HTML 标签已移除' }
    },
    result: ({ mode }) => ({ placeholder, copied: '处理结果已复制', monospace: mode === 'named', file }),
    secondary: copyResult,
  }),
}

/** Other marks part them as well, unless one of these is what is looked for. */
function keywordsIn(typed: string): string[] {
  return typed.split(/[,，\n]/).flatMap((part) => trim(part).match(/[^、;；]+/g) ?? part)
}

export const LineFormsPage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
