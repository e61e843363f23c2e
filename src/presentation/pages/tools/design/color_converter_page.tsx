import SwapHorizRounded from '@mui/icons-material/SwapHorizRounded'
import * as ColorTools from '@/core/color_tools'
import { lettersOn } from '@/presentation/design_system/letters_on'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { FactList } from '@/presentation/widgets/results/fact_list'
import styles from './color_converter_page.module.css'

const firstColor: ColorTools.RgbColor = [255, 107, 53]
const channels = { R: styles.red, G: styles.green, B: styles.blue }

export function ColorConverterPage({ tool }: ToolPageProps) {
  const task = useToolTask<ColorTools.RgbColor>()
  const [color, setColor] = useKeptState('color', firstColor)
  const [typed, setTyped] = useKeptState('typed', ColorTools.hex(firstColor))
  const copy = useCopy(task)

  const show = (next: ColorTools.RgbColor) => {
    setColor(next)
    setTyped(ColorTools.hex(next))
  }
  const convert = async () => {
    const parsed = await task.run(() => ColorTools.parseHex(typed), { done: '颜色格式转换完成' })
    if (parsed) show(parsed)
  }
  const setChannel = (changed: number, value: number) => {
    const [red, green, blue] = color.map((channel, at) => (at === changed ? value : channel))
    show([red ?? 0, green ?? 0, blue ?? 0])
    task.clear()
  }
  const reset = () => {
    show(firstColor)
    task.clear()
  }
  const copyFormat = async (value: string, label: string) => {
    const copied = await copy(value)
    if (copied) task.say(`${label} 已复制`)
    return copied
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="转换 HEX 颜色"
      primaryIcon={SwapHorizRounded}
      onPrimary={convert}
      secondaryLabel="重置"
      onSecondary={reset}
    >
      <ToolSectionPanel title="颜色预览">
        <p
          className={styles.preview}
          style={{ background: ColorTools.hex(color), ...lettersOn(color) }}
          data-testid="color"
        >
          {ColorTools.hex(color)}
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel title="HEX 输入" subtitle="支持 #RGB、#RRGGBB、rgb() 与 hsl()">
        <ToolField
          label="HEX 颜色值"
          monospace
          autoCapitalize="characters"
          enterKeyHint="go"
          value={typed}
          onChange={setTyped}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="RGB 通道">
        {Object.entries(channels).map(([label, className], at) => (
          <div key={label} className={className}>
            <ToolSlider
              label={label}
              value={color[at] ?? 0}
              min={0}
              max={255}
              onChange={(value) => setChannel(at, value)}
            />
          </div>
        ))}
      </ToolSectionPanel>
      <ToolSectionPanel title="格式结果">
        <FactList
          monospace
          facts={[
            ['HEX', ColorTools.hex(color)],
            ['RGB', ColorTools.rgb(color)],
            ['HSL', ColorTools.hsl(color)],
          ]}
          onCopy={copyFormat}
        />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
