import TableChartRounded from '@mui/icons-material/TableChartRounded'
import * as AsciiTableTools from '@/domain/services/formats/ascii_table_tools'
import { referenceList } from '@/presentation/pages/tools/frame/reference_list'
import { ReferenceListPage } from '@/presentation/pages/tools/frame/reference_list_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const lists = {
  'ascii-table': referenceList<AsciiTableTools.AsciiEntry>({
    search: {
      title: '查找 ASCII',
      subtitle: '支持十进制、0x 十六进制、字符和说明',
      hint: '例如：65、0x41、A、换行',
    },
    title: 'ASCII 对照表',
    icon: TableChartRounded,
    subtitle: (count) => `共 ${count} 项，点击行尾图标复制单项`,
    nothingFound: '没有匹配的 ASCII 字符',
    columns: [
      { heading: 'DEC', width: '2.25rem', look: 'code', cell: ({ decimal }) => decimal },
      { heading: 'HEX', width: '2.25rem', look: 'code', cell: ({ hex }) => hex },
      { heading: '字符', width: '3.25rem', look: 'code', cell: ({ character }) => character },
      { heading: '说明', cell: ({ description }) => description },
    ],
    find: AsciiTableTools.search,
    copy: (entry) => ({
      text: AsciiTableTools.copyText(entry),
      name: entry.character,
      done: `${entry.character} 的 ASCII 信息已复制`,
    }),
    main: { toCsv: AsciiTableTools.toCsv },
  }),
}

export function AsciiTablePage({ tool }: ToolPageProps) {
  return <ReferenceListPage tool={tool} lists={lists} />
}
