import AutoFixHighRounded from '@mui/icons-material/AutoFixHighRounded'
import DeleteOutlineRounded from '@mui/icons-material/DeleteOutlineRounded'
import NotesRounded from '@mui/icons-material/NotesRounded'
import ReplayRounded from '@mui/icons-material/ReplayRounded'
import SettingsRounded from '@mui/icons-material/SettingsRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import type * as TextTools from '@/domain/services/text/text_tools'
import { textService } from '@/platform/workers/text/text_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { OptionSwitches } from '@/presentation/widgets/fields/options_panel'
import { ToolSelect } from '@/presentation/widgets/fields/tool_select'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const modes: Readonly<Record<TextTools.MagicTextMode, string>> = {
  normalizeWhitespace: '规范空白',
  reverseCharacters: '按字符反转',
  reverseLines: '反转行序',
  sortAscending: '按行升序',
  sortDescending: '按行降序',
  joinLines: '合并为一行',
  zeroWidthObfuscate: '零宽字符文案',
}

const explanations: Readonly<Record<TextTools.MagicTextMode, string>> = {
  normalizeWhitespace: '合并连续空格，并按选项清理每一行',
  reverseCharacters: '将整个文本按 Unicode 字符顺序反转',
  reverseLines: '保留每行内容，只颠倒行的先后顺序',
  sortAscending: '按照文本顺序从小到大排列各行',
  sortDescending: '按照文本顺序从大到小排列各行',
  joinLines: '移除换行，用单个空格连接有效内容；不移除空行时，各段分开',
  zeroWidthObfuscate: '在字符间插入不可见零宽空格，保留视觉内容但改变底层文本',
}

const lineSwitches = { trimLines: '修剪每行首尾空格', removeEmptyLines: '移除空行' }
const sortSwitches = { ...lineSwitches, ignoreCase: '排序时忽略大小写' }

const zeroWidthCharacters = {
  '\u200b': '零宽空格 U+200B',
  '\u200c': '零宽非连接符 U+200C',
  '\u200d': '零宽连接符 U+200D',
}

export function TextMagicToolPage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const hasText = useTextFact(text, ({ length }) => length > 0)
  const [mode, setMode] = useKeptState<TextTools.MagicTextMode>('mode', 'normalizeWhitespace')
  const [options, setOptions] = useKeptState('options', { trimLines: true, removeEmptyLines: true, ignoreCase: true })
  const [hidden, setHidden] = useKeptState('hidden', {
    interval: 1,
    character: '\u200b' as keyof typeof zeroWidthCharacters,
  })
  const task = useToolTask<string>()
  const copy = useCopy(task, '结果已复制')
  const { result = '' } = task

  const transform = () =>
    task.run(
      (signal) =>
        mode === 'zeroWidthObfuscate'
          ? textService.run('insertZeroWidth', [text.content, hidden], signal)
          : textService.run('applyMagic', [text.content, { mode, ...options }], signal),
      { done: (transformed) => (transformed ? '处理完成' : nothing('处理完成，但结果为空')) },
    )

  const reuse = () => {
    text.value = result
    task.dropResult()
    task.say('结果已放回输入区，可以继续处理')
  }

  const clear = () => {
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="应用文本魔法"
      primaryIcon={AutoFixHighRounded}
      onPrimary={transform}
      primaryEnabled={hasText && !task.busy}
      secondaryLabel="清空"
      onSecondary={hasText || result ? clear : undefined}
    >
      <ToolSectionPanel title="处理方式" icon={TuneRounded} subtitle={explanations[mode]}>
        <ToolSelect label="选择文本操作" options={modes} value={mode} onChange={setMode} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="原始文本"
        icon={NotesRounded}
        trailing={
          <IconButton title="清空输入" aria-label="清空输入" disabled={!hasText} onClick={clear}>
            <DeleteOutlineRounded />
          </IconButton>
        }
      >
        <ToolTextArea input={text} label="原始文本" hint="输入或粘贴多行文本" minLines={7} />
      </ToolSectionPanel>
      <ToolSectionPanel title="处理选项" icon={SettingsRounded}>
        {mode === 'zeroWidthObfuscate' ? (
          <>
            <ToolSelect
              label="零宽字符类型"
              options={zeroWidthCharacters}
              value={hidden.character}
              onChange={(character) => setHidden({ ...hidden, character })}
            />
            <ToolSlider
              label="插入间隔"
              min={1}
              max={5}
              value={hidden.interval}
              valueText={`每 ${hidden.interval} 个字符`}
              onChange={(interval) => setHidden({ ...hidden, interval })}
            />
          </>
        ) : (
          <OptionSwitches
            options={mode.startsWith('sort') ? sortSwitches : lineSwitches}
            value={options}
            onChange={setOptions}
          />
        )}
      </ToolSectionPanel>
      <ToolResultPanel
        title="处理结果"
        value={result}
        placeholder="完成处理后，结果会显示在这里"
        onCopy={copy}
        monospace
      />
      {result && (
        <Button startIcon={<ReplayRounded />} onClick={reuse} style={{ alignSelf: 'end' }}>
          继续处理此结果
        </Button>
      )}
    </ToolPageChrome>
  )
}
