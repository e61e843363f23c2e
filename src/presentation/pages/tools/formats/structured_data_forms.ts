import DataObjectRounded from '@mui/icons-material/DataObjectRounded'
import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import TableRowsRounded from '@mui/icons-material/TableRowsRounded'
import { csvFiles } from '@/platform/files/import_filters'
import { formatsService as service } from '@/platform/workers/formats/formats_worker'
import { choice, toggle } from '@/presentation/models/fields'
import type { Fields } from '@/presentation/models/form'
import { fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { type TextForm, textForm } from '@/presentation/pages/tools/frame/text_form'

// biome-ignore lint/complexity/noBannedTypes: a tool without settings has no fields
const conversion = <F extends Fields = {}>(row: Omit<TextForm<F>, 'action'>) =>
  textForm<F>({ action: ['开始转换', SwapHorizRounded], ...row })

interface Converted {
  readonly text: string
  readonly lineCount: number
  readonly cutRows?: number
  readonly rowsAbove?: number
  readonly isUncut?: boolean
}

const converted = async (result: Promise<Converted>) => {
  const { text, lineCount, cutRows, rowsAbove, isUncut } = await result
  const done = `转换完成，共 ${lineCount} 行${rowsAbove ? `，表头上方的 ${rowsAbove} 行没有转换` : ''}`
  const plain = (notice: string) => ({ text, notice: { text: `${done}。${notice}`, kind: 'plain' as const } })
  if (isUncut) return plain('内容里没有所选的分隔符，所以只有一列')
  if (!cutRows) return { text, notice: done }
  return plain(
    `有 ${cutRows} 行的单元格比表头多，多出的没有转换；请检查首行是不是表头，内容里的逗号有没有放在英文双引号中`,
  )
}

const source = {
  subtitle: '支持引号、换行、缺失字段和嵌套数据',
  minLines: 10,
  maxLines: 18,
  monospace: true,
  needsWords: true,
}
const result = { placeholder: '完成转换后可在这里检查、复制或导出结果', monospace: true }
const csv = { ...result, title: 'CSV 结果', file: fileKinds.csv }
const json = { ...result, title: 'JSON 结果', file: fileKinds.json }

export const structuredDataForms = {
  'table-to-csv': conversion({
    settingsTitle: '列分隔方式',
    fields: { separator: choice('列分隔方式', { '\t': 'Tab', '|': '竖线', ';': '分号' }) },
    texts: {
      text: {
        ...source,
        title: '表格内容',
        icon: TableRowsRounded,
        subtitle: '可直接从 Excel、网页表格或日志中粘贴多行数据',
        hint: '姓名\t部门\t分数\n张三\t研发\t92',
      },
    },
    operate: ({ text, separator }, signal) => converted(service.run('tableToCsv', [text, separator], signal)),
    result: csv,
  }),
  'csv-to-json': conversion({
    settingsTitle: '解析方式',
    fields: { hasHeader: toggle('首行作为字段名', true, '关闭后，每一行会输出为 JSON 数组') },
    texts: {
      text: {
        ...source,
        title: 'CSV 内容',
        icon: TableRowsRounded,
        hint: 'name,age\n张三,28\n李四,31',
        importFrom: csvFiles,
      },
    },
    operate: ({ text, hasHeader }, signal) => converted(service.run('csvToJson', [text, hasHeader], signal)),
    result: json,
  }),
  'json-to-csv': conversion({
    texts: { text: { ...source, title: 'JSON 数组', icon: DataObjectRounded, hint: '[{"name":"张三","age":28}]' } },
    operate: ({ text }, signal) => converted(service.run('jsonToCsv', [text], signal)),
    result: csv,
  }),
}
