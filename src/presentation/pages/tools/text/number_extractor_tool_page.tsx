import NumbersRounded from '@mui/icons-material/NumbersRounded'
import PinRounded from '@mui/icons-material/PinRounded'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { OptionsPanel } from '@/presentation/widgets/fields/options_panel'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { FoundItemsPanel } from '@/presentation/widgets/results/found_items_panel'
import styles from './text_pages.module.css'

const switches = { decimals: '保留小数', negative: '识别负数', unique: '移除重复数字' }
const none: string[] = []

export function NumberExtractorToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const [options, setOptions] = useKeptState('options', { decimals: true, negative: true, unique: false })
  const task = useToolTask<string[]>()
  const copy = useCopy(task, '全部数字已复制')
  const { result: numbers = none } = task

  const extract = () =>
    task.run((signal) => textService.run('extractNumbers', [text.content, options], signal), {
      done: ({ length }) => (length > 0 ? `共提取 ${length} 个数字` : nothing('没有找到符合条件的数字')),
    })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="提取数字"
      primaryIcon={PinRounded}
      onPrimary={extract}
      secondaryLabel="复制全部"
      onSecondary={numbers.length > 0 ? () => copy(numbers.join('\n')) : undefined}
    >
      <TextEditorPanel title="来源文本" hint="例如：订单 300 件，优惠 -12.5 元" input={text} />
      <OptionsPanel options={switches} value={options} onChange={setOptions} />
      <FoundItemsPanel title="数字结果" unit="个" items={numbers} className={styles.chips}>
        {(number) => (
          <li className={styles.chip}>
            <NumbersRounded style={{ fontSize: 18 }} />
            {number}
          </li>
        )}
      </FoundItemsPanel>
    </ToolPageChrome>
  )
}
