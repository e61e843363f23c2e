import LanguageRounded from '@mui/icons-material/LanguageRounded'
import LanRounded from '@mui/icons-material/LanRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import { formatsService } from '@/platform/workers/formats/formats_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'

const switches = { ipv4: 'IPv4 地址', ipv6: 'IPv6 地址', unique: '自动去重' }
const none: string[] = []
const isIpv4 = (address: string) => address.includes('.')

export function IpExtractorToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', { ipv4: true, ipv6: true, unique: true })
  const task = useToolTask<string[]>()
  const copyOne = useCopy(task, 'IP 地址已复制')
  const copyAll = useCopy(task, '全部 IP 地址已复制')
  const { result: addresses = none } = task
  const ipv4Count = addresses.filter(isIpv4).length

  const extract = () =>
    task.run((signal) => formatsService.run('extractIpAddresses', [text.content, options], signal), {
      done: ({ length }) => (length > 0 ? `共提取 ${length} 个 IP 地址` : nothing('没有找到有效 IP 地址')),
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="提取并校验 IP"
      primaryIcon={LanRounded}
      primaryEnabled={(options.ipv4 || options.ipv6) && !task.busy}
      onPrimary={extract}
      secondaryLabel="复制全部"
      onSecondary={addresses.length > 0 ? () => copyAll(addresses.join('\n')) : undefined}
    >
      <TextEditorPanel title="来源文本" hint="例如：192.168.1.1 或 2001:db8::1" input={text} monospace />
      <OptionsPanel options={switches} value={options} onChange={setOptions} />
      <FoundItemsPanel
        title="有效地址"
        unit={`个 · IPv4 ${ipv4Count} · IPv6 ${addresses.length - ipv4Count}`}
        items={addresses}
      >
        {(address) => (
          <FoundItem
            text={address}
            monospace
            leading={<Icon icon={isIpv4(address) ? LanguageRounded : PublicRounded} size={18} />}
            copyLabel="复制地址"
            onCopy={copyOne}
          />
        )}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}
