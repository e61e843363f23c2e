import AddLinkRounded from '@mui/icons-material/AddLinkRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { shortened } from '@/core/text'
import * as LinkListTools from '@/domain/services/text/link_list_tools'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

/** What is no link may be a whole article. */
const longestShown = 200
const sample = 'https://example.com/report.pdf\nhttps://example.org/'
const formats = { markdown: 'Markdown', html: 'HTML', bbcode: 'BBCode' }
const labels = { fullUrl: '完整链接', host: '网站域名', filename: '文件名（没有则用域名）' }

interface Options {
  readonly format: LinkListTools.LinkOutputFormat
  readonly label: LinkListTools.LinkLabelMode
}

export function LinkListConverterPage({ tool }: ToolPageProps) {
  const links = useTypedText(tool.id, sample)
  const [options, setOptions] = useKeptState<Options>('options', { format: 'markdown', label: 'host' })
  const task = useToolTask<LinkListTools.LinkListConversion>()
  const copy = useCopy(task, '超链接代码已复制')
  const { text = '', skipped = [] } = task.result ?? {}

  const convert = () =>
    task.run(() => LinkListTools.convert(links.value, options.format, options.label), {
      done: ({ skipped: { length } }) => (length === 0 ? '全部链接转换完成' : `转换完成，跳过 ${length} 条无效链接`),
      onError: 'clear',
    })

  const change = (changed: Options) => {
    setOptions(changed)
    task.dropResult()
  }

  const clear = () => {
    links.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成超链接"
      primaryIcon={AddLinkRounded}
      onPrimary={convert}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title="链接列表" icon={LinkRounded} subtitle="每行一条 HTTP 或 HTTPS 链接，最多 500 条">
        <ToolTextArea
          input={links}
          label="链接列表"
          hint="https://example.com/page"
          sample={sample}
          minLines={6}
          maxLines={10}
          monospace
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="输出设置" icon={TuneRounded}>
        <SegmentedChoice
          label="代码格式"
          options={formats}
          value={options.format}
          onChange={(format) => change({ ...options, format })}
        />
        <ToolSelect
          label="链接文字"
          options={labels}
          value={options.label}
          onChange={(label) => change({ ...options, label })}
        />
      </ToolSectionPanel>
      <ToolResultPanel
        title="超链接代码"
        value={text}
        placeholder="生成的超链接代码将在这里显示"
        onCopy={copy}
        copyLabel="复制全部代码"
        monospace
        footer={skipped.length > 0 && `已跳过：${skipped.map((line) => shortened(line, longestShown)).join('、')}`}
      />
    </ToolPageChrome>
  )
}
