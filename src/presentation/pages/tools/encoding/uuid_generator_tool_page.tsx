import FingerprintRounded from '@mui/icons-material/FingerprintRounded'
import * as GenerationTools from '@/domain/services/encoding/generation_tools'
import { choice, toggle } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FoundItem } from '@/presentation/widgets/results/found_item'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'

const fields = {
  count: choice('生成数量', { 1: '1 条', 5: '5 条', 10: '10 条', 20: '20 条' }, { kind: 'list', start: '5' }),
  upperCase: toggle('使用大写字母'),
  hyphens: toggle('保留连字符', true),
}
const none: string[] = []

export function UuidGeneratorToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useToolTask<string[]>()
  const copyAll = useCopy(task, (copied) => `已复制 ${copied.split('\n').length} 个 UUID`)
  const { result: uuids = none } = task
  const copyOne = useCopy(task, (copied) => `第 ${uuids.indexOf(copied) + 1} 条已复制`, { signIn: false })

  const generate = () =>
    task.run(() => {
      const { count, hyphens, upperCase } = form.read()
      return Array.from({ length: Number(count) }, () => GenerationTools.uuidV4(hyphens, upperCase))
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成 UUID"
      primaryIcon={FingerprintRounded}
      onPrimary={generate}
      secondaryLabel="复制全部"
      onSecondary={uuids.length > 0 ? () => copyAll(uuids.join('\n')) : undefined}
    >
      <FoundItemsPanel title="UUID v4 列表" unit="条" items={uuids} placeholder="尚未生成 UUID">
        {(uuid, index) => <FoundItem text={uuid} monospace copyLabel={`复制第 ${index + 1} 条`} onCopy={copyOne} />}
      </FoundItemsPanel>
      <ToolSectionPanel title="生成设置">
        <ToolFields form={form} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
