import ArticleRounded from '@mui/icons-material/ArticleRounded'
import TableChartRounded from '@mui/icons-material/TableChartRounded'
import { FormatError } from '@/core/errors'
import { baseName } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import { sheetFiles, wordFiles } from '@/platform/files/import_filters'
import { officeService } from '@/platform/workers/documents/office_worker'
import type { FileKind } from '@/presentation/pages/tools/frame/file_kinds'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { MarkdownPreview } from '@/presentation/widgets/surfaces/markdown_preview'

const office = 'application/vnd.openxmlformats-officedocument'
const docx: FileKind = {
  extension: 'docx',
  type: `${office}.wordprocessingml.document`,
  name: 'markdown-document.docx',
}
const xlsx: FileKind = {
  extension: 'xlsx',
  type: `${office}.spreadsheetml.sheet`,
  name: 'json-data.xlsx',
  label: '导出 Excel',
}

const sampleMarkdown = `# 项目说明

这是包含 **重点**、*强调* 与 [链接](https://example.com) 的文档。

- 第一项
- 第二项`

const sampleJson = `[
  {"姓名": "张三", "部门": "研发", "分数": 92},
  {"姓名": "李四", "部门": "设计", "分数": 88}
]`

const tools = {
  'word-to-markdown': textForm({
    texts: {},
    pick: wordFiles,
    pickLabel: '选择 Word 文档',
    pickHint: '支持 DOCX；文件仅在本机解析，最大 30 MB',
    action: ['重新转换', ArticleRounded],
    async operate({ file }, signal) {
      const { text, pictures, formulas } = await officeService.run('docxToMarkdown', [file], signal)
      const kind = { extension: 'md', type: 'text/markdown;charset=utf-8', name: `${baseName(file.name)}.md` }
      const lost = [
        pictures > 0 && `${pictures} 张图片没有转换`,
        formulas > 0 && `${formulas} 个公式只留下了字符，请对照原文`,
      ].filter(Boolean)
      const done = `转换完成，共 ${text.length} 个字符`
      const notice = lost.length > 0 ? ({ text: `${done}。${lost.join('；')}`, kind: 'plain' } as const) : done
      return { text, kind: { ...kind, label: '导出 Markdown' }, notice }
    },
    result: {
      title: 'Markdown 结果',
      placeholder: '选择文档后在这里查看转换结果',
      copied: 'Markdown 已复制',
      monospace: true,
      preview: MarkdownPreview,
    },
    failed: '读取失败：',
  }),
  'markdown-to-document': textForm({
    texts: {
      text: {
        title: '文档内容',
        subtitle: '支持标题、列表、引用、粗体、斜体、删除线、代码和链接',
        hint: '输入 Markdown 内容',
        start: sampleMarkdown,
        needsWords: true,
        minLines: 15,
        maxLines: 24,
        monospace: true,
        dropsResult: true,
        preview: MarkdownPreview,
      },
    },
    action: ['生成 Word 文档', ArticleRounded],
    async operate({ text }, signal) {
      const { file, pictures } = await officeService.run('markdownToDocx', [text], signal)
      const note = pictures > 0 ? `${pictures} 张图片没有写入文档，请在 Word 或 WPS 中插入` : undefined
      return { text: `文档已就绪 · ${byteSizeText(file.length)}`, file, note }
    },
    result: { title: '输出文档', placeholder: '编辑完成后生成 DOCX', file: docx },
    secondary: {
      label: '清空',
      run({ texts, task }) {
        texts.text.value = ''
        task.clear()
        task.say('已清空内容', 'plain')
      },
    },
    failed: '生成失败：',
    done: 'DOCX 已生成，可直接用 Word 或 WPS 打开',
  }),
  'excel-to-json': textForm({
    texts: {},
    pick: sheetFiles,
    pickLabel: '选择 Excel',
    pickHint: '读取第一个工作表，第一行作为 JSON 字段名',
    action: ['重新转换', TableChartRounded],
    async operate({ file }, signal) {
      if (/\.csv$/i.test(file.name)) throw new FormatError('CSV 文件请用「CSV 转 JSON」工具转换')
      const { text, note } = await officeService.run('xlsxToJson', [file], signal)
      return { text, notice: note ? { text: `已转换为 JSON。${note}`, kind: 'plain' } : undefined }
    },
    result: {
      title: 'JSON 结果',
      placeholder: '上传 XLSX 文件后在这里预览转换结果',
      copied: 'JSON 已复制',
      monospace: true,
      file: { ...fileKinds.json, name: 'excel-data.json' },
    },
    failed: '读取失败：',
    done: 'Excel 已转换为 JSON',
  }),
  'json-to-excel': textForm({
    texts: {
      text: {
        title: 'JSON 数据',
        subtitle: '顶层必须是对象数组；所有对象字段会合并为 Excel 表头',
        hint: '[{"name":"张三","age":28}]',
        start: sampleJson,
        needsWords: true,
        minLines: 14,
        maxLines: 22,
        monospace: true,
        dropsResult: true,
      },
    },
    action: ['生成 Excel', TableChartRounded],
    async operate({ text }, signal) {
      const { file, cut } = await officeService.run('jsonToXlsx', [text], signal)
      const note = cut > 0 ? `${cut} 个单元格放不下全文，只保留了前 32767 个字符` : undefined
      return { text: `已生成标准 OOXML 工作簿 · ${byteSizeText(file.length)}`, file, note }
    },
    result: { title: '工作簿状态', placeholder: '生成后会创建标准 XLSX 工作簿，不会上传数据', file: xlsx },
    failed: '生成失败：',
    done: (text) => text.replace('已生成标准 OOXML 工作簿', 'Excel 工作簿已生成'),
  }),
}

export const OfficePage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
