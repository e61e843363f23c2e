import CasinoRounded from '@mui/icons-material/CasinoRounded'
import { readInteger } from '@/core/number_text'
import * as GenerationTools from '@/domain/services/encoding/generation_tools'
import { toggle } from '@/presentation/models/fields'
import { type Field, useForm } from '@/presentation/models/form'
import { useKeptTask } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

/** With all digits of 64 bits. */
function integer(label: string, start: string, look: Partial<Field<string, bigint>> = {}): Field<string, bigint> {
  const read = (shown: string) => readInteger(shown, '请输入完整的整数范围和生成数量')
  return { label, start, read, control: { kind: 'line', inputMode: 'numeric' }, ...look }
}

// The number keyboard of some phones has no minus sign.
const limit = { half: true, control: { kind: 'line', inputMode: 'text' } } as const
const fields = {
  minimum: integer('最小值', '1', limit),
  maximum: integer('最大值', '100', limit),
  count: integer('生成数量（最多 50）', '1'),
  allowDuplicates: toggle('允许重复数字', true),
}
const none: string[] = []

export function RandomNumberToolPage({ tool }: ToolPageProps) {
  const form = useForm(fields)
  const task = useKeptTask<string[]>(tool.id)
  const { result: numbers = none } = task
  const copy = useCopy(task, `已复制 ${numbers.length} 个随机数`)

  const generate = () =>
    task.run(() => {
      const { minimum, maximum, count, allowDuplicates } = form.read()
      return GenerationTools.randomIntegers(minimum, maximum, Number(count), allowDuplicates).map(String)
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成随机数"
      primaryIcon={CasinoRounded}
      onPrimary={generate}
      secondaryLabel="清空"
      onSecondary={task.clear}
    >
      <ToolResultPanel
        title="随机数"
        value={numbers.join('  ')}
        placeholder="--"
        onCopy={() => copy(numbers.join('\n'))}
        copyLabel="复制全部随机数"
        // Larger ones would be torn apart, and their ends look like numbers too.
        emphasize={numbers.every((number) => number.length <= 12)}
        footer={numbers.length > 0 ? `共 ${numbers.length} 个结果` : '设置范围后生成结果'}
      />
      <ToolSectionPanel title="生成范围">
        <ToolFields form={form} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
