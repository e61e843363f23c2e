import ChecklistRounded from '@mui/icons-material/ChecklistRounded'
import ExploreRounded from '@mui/icons-material/ExploreRounded'
import MoreHorizRounded from '@mui/icons-material/MoreHorizRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import type { MouseEvent } from 'react'
import { parse, type UserAgentReport } from '@/domain/services/developer/user_agent_tools'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'

const samples = {
  desktop:
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Safari/537.36',
  mobile:
    'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.5 Mobile/15E148 Safari/604.1',
}
const sampleNames = { desktop: '桌面浏览器示例', mobile: '移动浏览器示例' }

export function UserAgentParserPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  const text = useTypedText(tool.id, samples.desktop)
  const task = useToolTask<UserAgentReport>()
  const copy = useCopy(task, '解析结果 JSON 已复制')
  const { result } = task

  const read = () => task.run(() => parse(text.value), { done: 'User Agent 解析完成', onError: 'clear' })

  const begin = (value: string) => {
    text.value = value
    task.clear()
  }

  const chooseSample = async ({ currentTarget }: MouseEvent<HTMLElement>) => {
    const chosen = await chooseFromMenu(navigator, currentTarget, sampleNames)
    if (chosen) begin(samples[chosen])
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="解析 User Agent"
      primaryIcon={ExploreRounded}
      onPrimary={read}
      secondaryLabel="清空"
      onSecondary={() => begin('')}
    >
      <ToolSectionPanel
        title="User Agent 字符串"
        icon={PublicRounded}
        subtitle="解析过程完全在本地完成，不会上传设备信息"
        trailing={
          <IconButton title="选择示例" aria-label="选择示例" onClick={chooseSample}>
            <MoreHorizRounded />
          </IconButton>
        }
      >
        <ToolTextArea
          input={text}
          label="User Agent 字符串"
          hint="粘贴浏览器 User Agent 字符串"
          sample={samples.desktop}
          minLines={5}
          maxLines={8}
          monospace
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="解析结果"
        icon={ChecklistRounded}
        data-result
        trailing={<CopyButton label="复制结果 JSON" onCopy={result && (() => copy(JSON.stringify(result, null, 2)))} />}
      >
        {result ? <FactList facts={factsOf(result)} /> : <EmptyResult text="输入字符串后查看浏览器与设备信息" />}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function factsOf({ browser, browserVersion, operatingSystem, deviceType, engine, isBot }: UserAgentReport) {
  return [
    ['浏览器', browser],
    ['版本', browserVersion],
    ['操作系统', operatingSystem],
    ['设备类型', deviceType],
    ['渲染引擎', engine],
    ['自动程序', isBot ? '是' : '否'],
  ] as const
}
