import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import CodeRounded from '@mui/icons-material/CodeRounded'
import CompressRounded from '@mui/icons-material/CompressRounded'
import FormatAlignLeftRounded from '@mui/icons-material/FormatAlignLeftRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import ShieldRounded from '@mui/icons-material/ShieldRounded'
import StorageRounded from '@mui/icons-material/StorageRounded'
import { generate, longestDescription, longestTitle } from '@/domain/services/formats/meta_tag_tools'
import { codeService as service } from '@/platform/workers/formats/code_worker'
import { scssService } from '@/platform/workers/formats/scss_worker'
import { choice, line, lines, onlyIf, toggle } from '@/presentation/models/fields'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const modes = { pretty: '美化', compact: '压缩' }
const modeIcons = { pretty: FormatAlignLeftRounded, compact: CompressRounded }
const mode = choice('处理方式', modes)
const indents = { '  ': '2 个空格', '    ': '4 个空格', '\t': 'Tab 制表符' }
const indent = onlyIf('mode', 'pretty', choice('缩进方式', indents, { kind: 'list' }))
const code = { monospace: true, minLines: 9, maxLines: 18 }
const link = { inputMode: 'url', hint: 'https://' } as const

const tools = {
  'sql-formatter': textForm({
    settingsSubtitle: '通用词法格式化，不连接或执行数据库',
    fields: {
      mode,
      keywordCase: choice(
        '关键字大小写',
        { upper: '转为大写', lower: '转为小写', preserve: '保持原样' },
        { kind: 'list' },
      ),
      indent,
      breakTopLevelCommas: onlyIf('mode', 'pretty', toggle('顶层逗号后换行', true, '适合 SELECT 字段和 VALUES 列表')),
      removeComments: toggle('移除 SQL 注释', false, '包括 --、# 和 /* ... */ 注释'),
    },
    texts: {
      text: {
        ...code,
        title: 'SQL 内容',
        subtitle: '保护字符串、引号标识符、注释和 PostgreSQL Dollar 字符串',
        icon: StorageRounded,
        hint: "select id,name from users where status='active' order by name;",
        needsWords: true,
      },
    },
    action: ({ mode }) => [`${modes[mode]} SQL`, modeIcons[mode]],
    async operate({ text, indent = '', breakTopLevelCommas = false, ...options }, signal) {
      const formatted = await service.run('formatSql', [text, { ...options, indent, breakTopLevelCommas }], signal)
      const { statementCount, tokenCount, commentCount } = formatted
      return {
        text: formatted.text,
        notice: `SQL ${modes[options.mode]}完成`,
        note: `${statementCount} 条语句 · ${tokenCount} 个词法单元 · ${commentCount} 条注释`,
      }
    },
    result: ({ mode }) => ({
      title: `${modes[mode]}结果`,
      placeholder: '完成词法检查后，格式化结果会显示在这里',
      monospace: true,
      copied: 'SQL 结果已复制',
      file: fileKinds.sql,
    }),
    dropsResult: ['mode'],
    reusable: true,
  }),
  'xml-formatter': textForm({
    fields: {
      mode,
      indent,
      keepDeclaration: toggle('保留 XML 声明', true, '例如 <?xml version="1.0" encoding="UTF-8"?>'),
      stripWhitespace: toggle('移除纯排版空白', true, '不会删除元素文本或 CDATA 内容'),
    },
    texts: {
      text: {
        ...code,
        title: 'XML 内容',
        subtitle: '使用标准 XML 解析器校验元素、属性、命名空间和 CDATA',
        icon: CodeRounded,
        hint: '<root><item id="1">内容</item></root>',
        needsWords: true,
      },
    },
    action: ({ mode }) => [`${modes[mode]} XML`, modeIcons[mode]],
    async operate({ text, indent = '', ...options }, signal) {
      const formatted = await service.run('formatXml', [text, { ...options, indent }], signal)
      const { rootName, elementCount, attributeCount, commentCount } = formatted
      return {
        text: formatted.text,
        notice: `XML ${modes[options.mode]}完成`,
        note: `根节点 ${rootName} · ${elementCount} 个元素 · ${attributeCount} 个属性 · ${commentCount} 条注释`,
      }
    },
    result: ({ mode }) => ({
      title: `${modes[mode]}结果`,
      placeholder: 'XML 通过语法校验后，结果会显示在这里',
      monospace: true,
      copied: 'XML 结果已复制',
      file: fileKinds.xml,
    }),
    dropsResult: ['mode'],
    reusable: true,
  }),
  'scss-to-css': textForm({
    settingsTitle: '输出设置',
    fields: { minify: toggle('压缩 CSS', false, '移除缩进与换行，适合发布构建') },
    texts: {
      text: {
        ...code,
        title: 'SCSS 工作台',
        subtitle: '轻量子集：变量、嵌套、&、多选择器、媒体与支持规则',
        icon: CodeRounded,
        hint: '$color: red; .button { color: $color; }',
        needsWords: true,
        dropsResult: true,
        start: `$brand: #ff6633;
$space: 16px;

.tool-card {
  padding: $space;
  border: 1px solid $brand;

  .title {
    color: $brand;
    font-weight: 700;
  }

  &:hover {
    border-color: currentColor;
  }
}`,
      },
    },
    action: ['转换为 CSS', PlayArrowRounded],
    working: '正在解析 SCSS 语法树',
    async operate({ text, minify }, signal) {
      const { css, ruleCount, variableCount } = await scssService.run('compileScss', [text, minify], signal)
      return {
        text: css,
        notice: `已生成 ${ruleCount} 条 CSS 规则`,
        note: `${ruleCount} 条规则 · ${variableCount} 个变量`,
      }
    },
    failed: '转换失败：',
    result: {
      title: 'CSS 结果',
      placeholder: '转换后在这里查看 CSS',
      monospace: true,
      copied: 'CSS 已复制',
      file: { extension: 'css', name: 'compiled.css', type: 'text/css;charset=utf-8' },
    },
    dropsResult: ['minify'],
  }),
  'js-obfuscator': textForm({
    fields: { mode: choice('处理方式', { minify: '压缩', base64Wrapper: '包装' }) },
    settingsSubtitle: ({ mode }) =>
      mode === 'minify'
        ? '移除注释和多余空白，保留字符串与模板文本。'
        : '将源码包装为浏览器运行代码；依赖 eval，不适用于 ES Module 或严格 CSP 环境。',
    texts: {
      text: {
        title: 'JavaScript 源码',
        icon: CodeRounded,
        hint: '// 输入需要处理的 JavaScript 代码',
        monospace: true,
        maxLines: 14,
        optional: true,
      },
    },
    action: ['处理 JavaScript', ShieldRounded],
    async operate({ text, mode }, signal) {
      const { output, inputLength, outputLength } = await service.run('transformJavaScript', [text, mode], signal)
      const ratio = ((100 * outputLength) / inputLength).toFixed(1)
      return {
        text: output,
        notice: mode === 'minify' ? '注释和多余空白已移除' : '已生成 Base64 运行包装',
        note: `原始 ${inputLength} 字符 · 输出 ${outputLength} 字符 · 比例 ${ratio}%`,
      }
    },
    result: {
      placeholder: '输入源码并选择处理方式',
      monospace: true,
      copied: '处理后的 JavaScript 已复制',
      file: { extension: 'js', name: 'tessel-obfuscated.js', type: 'text/javascript;charset=utf-8' },
    },
    changed: { mode: ({ task }) => task.clear() },
  }),
  'meta-tag-generator': textForm({
    settingsTitle: '基础信息',
    settingsSubtitle: '标题建议不超过 60 字符，描述建议不超过 160 字符',
    texts: {},
    fields: {
      title: line('网页标题 *', { limit: longestTitle }),
      description: lines('网页描述 *', { limit: longestDescription }),
      keywords: line('关键词（逗号分隔）'),
      canonicalUrl: line('规范链接 Canonical', link),
      imageUrl: line('分享图片链接', link),
      allowIndex: toggle('允许搜索引擎收录', true),
      allowFollow: toggle('允许跟踪页面链接', true),
      openGraph: toggle('生成 Open Graph', true),
      twitterCard: toggle('生成 Twitter Card', true),
    },
    action: ['生成 META 标签', AutoAwesomeRounded],
    operate: (options) => generate(options),
    done: (tags) => `已生成 ${tags.split('\n').length} 行 META 标签`,
    result: {
      title: 'HTML 标签结果',
      placeholder: '填写基础信息后生成可放入 <head> 的标签',
      monospace: true,
      copied: 'META 标签已复制',
    },
  }),
}

export const CodePage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
