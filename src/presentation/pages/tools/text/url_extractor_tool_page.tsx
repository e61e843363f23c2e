import TravelExploreRounded from '@mui/icons-material/TravelExploreRounded'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useFollowing } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'

const switches = { live: '输入时自动提取', unique: '自动去除重复网址' }
const none: string[] = []

export function UrlExtractorToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', { live: true, unique: true })
  const task = useToolTask<string[]>()
  const copyOne = useCopy(task, '网址已复制')
  const copyAll = useCopy(task, '全部网址已复制')
  const { result: links = none } = task

  const extract = ({ unique } = options) =>
    task.run((signal) => textService.run('extractUrls', [text.content, unique], signal), {
      done: ({ length }) => (length > 0 ? `共提取 ${length} 个网址` : nothing('没有找到网址')),
    })
  useFollowing(text, () => options.live && extract())

  const changeOptions = (changed: typeof options) => {
    setOptions(changed)
    if (changed.live) extract(changed)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="提取网址"
      primaryIcon={TravelExploreRounded}
      onPrimary={() => extract()}
      secondaryLabel="复制全部"
      onSecondary={links.length > 0 ? () => copyAll(links.join('\n')) : undefined}
    >
      <TextEditorPanel title="来源文本" hint="粘贴包含 http、https、ftp 或 www 地址的文本" input={text} />
      <OptionsPanel options={switches} value={options} onChange={changeOptions} />
      <FoundItemsPanel title="提取结果" unit="条" items={links}>
        {(link, index) => <FoundItem text={link} leading={index + 1} copyLabel="复制网址" onCopy={copyOne} />}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}
