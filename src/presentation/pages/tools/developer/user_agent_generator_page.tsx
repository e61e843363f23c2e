import DevicesRounded from '@mui/icons-material/DevicesRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import {
  generate,
  platformsOf,
  type UserAgentBrowser,
  type UserAgentPlatform,
} from '@/domain/services/developer/user_agent_generator_tools'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { GeneratorFrame } from './generator_frame'

const browserNames = { chrome: 'Chrome', edge: 'Edge', firefox: 'Firefox', safari: 'Safari' }
const platformNames = { windows: 'Windows', macos: 'macOS', linux: 'Linux', android: 'Android', ios: 'iOS' }

const says = {
  generate: '生成 User Agent',
  generated: (count: number) => `已生成 ${count} 个不重复 User Agent`,
  placeholder: '选择浏览器和平台后生成结果',
  copy: (number: number) => `复制第 ${number} 项`,
  copied: 'User Agent 已复制',
  copyAll: '复制全部 User Agent',
  allCopied: '全部 User Agent 已复制',
}

export function UserAgentGeneratorPage({ tool }: ToolPageProps) {
  const [browser, setBrowser] = useKeptState<UserAgentBrowser>('browser', 'chrome')
  const [platform, setPlatform] = useKeptState<UserAgentPlatform>('platform', 'windows')
  const [count, setCount] = useKeptState('count', 3)
  const task = useToolTask<string[]>()
  const platforms = platformsOf[browser]

  const chooseBrowser = (chosen: UserAgentBrowser) => {
    const [first = platform] = platformsOf[chosen]
    setBrowser(chosen)
    if (!platformsOf[chosen].includes(platform)) setPlatform(first)
    task.clear()
  }

  const choosePlatform = (chosen: UserAgentPlatform) => {
    setPlatform(chosen)
    task.dropResult()
  }

  return (
    <GeneratorFrame tool={tool} task={task} generate={() => generate({ browser, platform, count })} says={says}>
      <ToolSectionPanel title="浏览器类型" icon={PublicRounded}>
        <SegmentedChoice label="浏览器类型" options={browserNames} value={browser} onChange={chooseBrowser} />
      </ToolSectionPanel>
      <ToolSectionPanel title="平台与数量" icon={DevicesRounded} subtitle="只显示与当前浏览器匹配的平台组合">
        <ToolSelect<string>
          label="操作系统"
          options={Object.fromEntries(platforms.map((name) => [name, platformNames[name]]))}
          value={platform}
          onChange={(chosen) => choosePlatform(chosen as UserAgentPlatform)}
        />
        <ToolSlider label="生成数量" value={count} min={1} max={20} counted="数量" onChange={setCount} />
      </ToolSectionPanel>
    </GeneratorFrame>
  )
}
