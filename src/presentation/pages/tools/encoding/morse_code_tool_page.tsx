import ArrowForwardRounded from '@mui/icons-material/ArrowForwardRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import type { MorseDirection } from '@/domain/services/encoding/morse_code_tools'
import { encodingService } from '@/platform/workers/encoding/encoding_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './morse_code_tool_page.module.css'

const directions = { encode: '编码', decode: '解码' }
const looks = {
  encode: {
    subtitle: '文本 → 摩尔斯电码',
    text: '原始文本',
    textSubtitle: '支持 A-Z、0-9 和常用英文标点',
    hint: '例如：HELLO WORLD',
    result: '摩尔斯电码',
    placeholder: '编码结果会显示在这里',
    action: '编码为摩尔斯码',
    icon: ArrowForwardRounded,
    done: '编码完成',
  },
  decode: {
    subtitle: '摩尔斯电码 → 文本',
    text: '摩尔斯电码',
    textSubtitle: '字符间用空格，单词间用 / 分隔',
    hint: '例如：.... . .-.. .-.. --- / .-- --- .-. .-.. -..',
    result: '解码文本',
    placeholder: '解码结果会显示在这里',
    action: '解码为文本',
    icon: TextFieldsRounded,
    done: '解码完成',
  },
}
const reference = [
  ['SOS', '... --- ...'],
  ['A', '.-'],
  ['1', '.----'],
  ['单词间隔', '/'],
]

export function MorseCodeToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const isBlank = useTextFact(text, (input) => input.isBlank)
  const isEmpty = useTextFact(text, ({ length }) => length === 0)
  const [direction, setDirection] = useKeptState<MorseDirection>('direction', 'encode')
  const task = useToolTask<string>()
  const copy = useCopy(task, '结果已复制')
  const { result = '' } = task
  const look = looks[direction]

  const convert = () =>
    task.run((signal) => encodingService.run('convertMorse', [text.content, direction], signal), {
      done: look.done,
      onError: 'clear',
    })

  const choose = (chosen: MorseDirection) => {
    setDirection(chosen)
    task.clear()
  }

  const swap = () => {
    if (result) text.value = result
    choose(direction === 'encode' ? 'decode' : 'encode')
    task.say(result ? '已交换输入与结果' : '已切换转换方向')
  }

  const clear = () => {
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={look.action}
      primaryIcon={look.icon}
      primaryEnabled={!isBlank && !task.busy}
      onPrimary={convert}
      secondaryLabel="清空"
      onSecondary={isEmpty && !result ? undefined : clear}
    >
      <ToolSectionPanel
        title="转换方向"
        subtitle={look.subtitle}
        trailing={
          <IconButton title="交换方向" aria-label="交换方向" onClick={swap}>
            <SwapVertRounded />
          </IconButton>
        }
      >
        <SegmentedChoice label="转换方向" options={directions} value={direction} onChange={choose} />
      </ToolSectionPanel>
      <ToolSectionPanel title={look.text} subtitle={look.textSubtitle}>
        <ToolTextArea
          input={text}
          label={look.text}
          hint={look.hint}
          maxLines={12}
          monospace={direction === 'decode'}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="快速参考">
        <ul className={styles.reference}>
          {reference.map(([label, code]) => (
            <li key={label}>
              {label} <code>{code}</code>
            </li>
          ))}
        </ul>
      </ToolSectionPanel>
      <ToolResultPanel
        title={look.result}
        value={result}
        placeholder={look.placeholder}
        onCopy={copy}
        monospace={direction === 'encode'}
      />
      {result && (
        <Button startIcon={<SwapVertRounded />} onClick={swap} style={{ alignSelf: 'end' }}>
          交换并反向转换
        </Button>
      )}
    </ToolPageChrome>
  )
}
