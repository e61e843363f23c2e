import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import { FormatError } from '@/core/errors'
import { byteSizeText, readInteger } from '@/core/number_text'
import { trim } from '@/core/text'
import {
  allFiles,
  csvFiles,
  jsonLinesFiles,
  type ResultFileImportFilter,
  textFiles,
  zipFiles,
} from '@/platform/files/import_filters'
import { fileService } from '@/platform/workers/documents/file_worker'
import { choice, line, onlyIf } from '@/presentation/models/fields'
import type { Field, Fields } from '@/presentation/models/form'
import { type FileKind, fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { type TextForm, TextFormPage, textForm } from '@/presentation/pages/tools/frame/text_form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

type Row<F extends Fields, T extends string> = Omit<TextForm<F, T>, 'action'>

function tool<F extends Fields, T extends string = never>(row: Row<F, T>) {
  return textForm<F, T>({
    ...row,
    action: ['开始处理', PlayArrowRounded],
    dropsResult: true,
  })
}

/** The result says what was found; its file says the same for programs. */
const facts = (text: readonly string[], record: Readonly<Record<string, unknown>>) => ({
  text: text.join('\n'),
  file: JSON.stringify(record, undefined, 2),
})

const input = (importFrom: ResultFileImportFilter, hint = '输入或粘贴数据') => ({
  data: { title: '输入数据', hint, importFrom, monospace: true, dropsResult: true } as const,
})

const result = (file: FileKind) => ({
  placeholder: '处理后在这里查看结果',
  file: { ...file, label: '导出结果' },
})

const columnNames: Field<string, string[]> = {
  ...line('列名（逗号分隔）'),
  read: (shown) => shown.split(/[,，]/).map(trim).filter(Boolean),
}

const partSize: Field<string, number> = {
  ...line('每份数据行数', { start: '1000' }),
  read(shown) {
    const rows = readInteger(shown, '每份数据行数必须是整数')
    if (rows < 1) throw new FormatError('每份行数必须大于 0')
    return Number(rows)
  },
}

const lineEndings = { LF: '\n', CRLF: '\r\n', CR: '\r' }
const zip: FileKind = { extension: 'zip', type: 'application/zip', label: '导出结果' }

const tools = {
  'file-signature-identifier': tool({
    texts: {},
    pick: allFiles,
    async operate({ file }, signal) {
      const { extension, mime, description } = await fileService.run('identify', [file], signal)
      const text = [`文件类型：${description}`, `推荐扩展名：.${extension}`, `MIME 类型：${mime}`]
      return facts(text, { file: file.name, extension, mime, description })
    },
    result: result(fileKinds.json),
  }),
  'file-info-viewer': tool({
    texts: {},
    pick: allFiles,
    async operate({ file }, signal) {
      const { name, size } = file
      const { extension, mime, description } = await fileService.run('identify', [file], signal)
      const text = [
        `文件名：${name}`,
        `文件大小：${size} 字节（${byteSizeText(size)}）`,
        `文件类型：${description}`,
        `扩展名：.${extension}`,
        `MIME 类型：${mime}`,
      ]
      return facts(text, { name, bytes: size, extension, mime, description })
    },
    result: result(fileKinds.json),
  }),
  'text-encoding-detector': tool({
    texts: {},
    pick: allFiles,
    async operate({ file }, signal) {
      const encoding = await fileService.run('detectEncoding', [file], signal)
      const text = [`文本编码：${encoding}`, `文件名：${file.name}`, `文件大小：${byteSizeText(file.size)}`]
      return facts(text, { file: file.name, encoding, bytes: file.size })
    },
    result: result(fileKinds.json),
  }),
  'zip-content-viewer': tool({
    texts: {},
    pick: zipFiles,
    pickLabel: '选择 ZIP 文件',
    operate: ({ file }, signal) => fileService.run('listZip', [file], signal),
    result: result(fileKinds.csv),
  }),
  'line-ending-converter': tool({
    fields: { mode: choice('处理方式', { LF: 'LF', CRLF: 'CRLF', CR: 'CR' }) },
    texts: input(textFiles),
    operate: ({ data, mode }, signal) => fileService.run('convertLineEndings', [data, lineEndings[mode]], signal),
    result: result(fileKinds.txt),
  }),
  'csv-delimiter-detector': tool({
    texts: input(csvFiles),
    async operate({ data }, signal) {
      const found = await fileService.run('detectDelimiter', [data], signal)
      const delimiter = found.delimiter === '\t' ? 'TAB' : found.delimiter
      const text = [`识别到的分隔符：${delimiter}`, `每行列数：${found.columns} 列`]
      return facts(text, { delimiter, columns: found.columns })
    },
    result: result(fileKinds.json),
  }),
  'csv-column-filter': tool({
    fields: { columns: columnNames },
    texts: input(csvFiles),
    operate: ({ data, columns }, signal) => fileService.run('filterCsvColumns', [data, columns], signal),
    result: result(fileKinds.csv),
  }),
  'csv-deduplicator': tool({
    fields: { columns: columnNames },
    texts: input(csvFiles),
    operate: ({ data, columns }, signal) => fileService.run('deduplicateCsv', [data, columns], signal),
    result: result(fileKinds.csv),
  }),
  'json-lines-converter': tool({
    fields: { mode: choice('处理方式', { toArray: 'JSONL 转数组', toLines: '数组转 JSONL' }) },
    texts: input(jsonLinesFiles),
    operate: ({ data, mode }, signal) =>
      fileService.run(mode === 'toArray' ? 'jsonLinesToArray' : 'arrayToJsonLines', [data], signal),
    result: result(fileKinds.json),
  }),
  'csv-split-merge': tool({
    fields: {
      mode: choice('处理方式', { split: '拆分 ZIP', merge: '合并 CSV' }),
      rows: onlyIf('mode', 'split', partSize),
    },
    texts: ({ mode }) => {
      if (mode === 'split') return input(csvFiles)
      const { data } = input(csvFiles, '多个 CSV 之间使用单独一行 ---CSV--- 分隔')
      return { data: { ...data, importAfter: '\n---CSV---\n' } }
    },
    async operate({ data, rows }, signal) {
      if (rows === undefined) return fileService.run('mergeCsv', [data], signal)
      const bytes = await fileService.run('splitCsvZip', [data, rows], signal)
      return { text: `已生成 ZIP，共 ${bytes.length} 字节`, file: bytes, kind: zip }
    },
    result: result(fileKinds.csv),
  }),
}

export const FifthBatchFilePage = ({ tool }: ToolPageProps) => <TextFormPage tool={tool} rows={tools} />
