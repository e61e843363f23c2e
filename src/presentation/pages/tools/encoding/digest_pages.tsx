import SecurityRounded from '@mui/icons-material/SecurityRounded'
import TagRounded from '@mui/icons-material/TagRounded'
import { useState } from 'react'
import { encodingService } from '@/platform/workers/encoding/encoding_worker'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useAfterEdit } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { TextLength } from '@/presentation/widgets/fields/text_length'
import { ToolOptionSwitch } from '@/presentation/widgets/fields/tool_option_switch'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'

const algorithms = {
  md5: { name: 'MD5', bits: 128 },
  sha1: { name: 'SHA-1', bits: 160 },
  sha256: { name: 'SHA-256', bits: 256 },
}

/** The digest of a text. It never stands beside another text or algorithm. */
function useDigest<Name extends keyof typeof algorithms>(start: Name) {
  const text = useTypedText('text')
  const [algorithm, setAlgorithm] = useKeptState<Name>('algorithm', start)
  const [uppercase, setUppercase] = useState(false)
  const task = useToolTask<string>()
  useAfterEdit(text, () => (task.result || task.busy) && task.dropResult())

  const calculate = (inCapitals = uppercase) => {
    if (text.length === 0) return task.say('请输入需要计算摘要的文本', 'error')
    const operation: keyof typeof algorithms = algorithm
    return task.run((signal) => encodingService.run(operation, [text.content, inCapitals], signal), {
      done: `${algorithms[algorithm].name} 摘要计算完成`,
    })
  }

  return {
    text,
    algorithm,
    uppercase,
    task,
    calculate: () => calculate(),
    chooseAlgorithm(chosen: Name) {
      setAlgorithm(chosen)
      task.dropResult()
    },
    changeUppercase(on: boolean) {
      setUppercase(on)
      if (task.result) calculate(on)
    },
    clear() {
      text.value = ''
      task.clear()
    },
  }
}

export function Md5ToolPage({ tool }: ToolPageProps) {
  const { text, task, uppercase, ...digest } = useDigest('md5')
  const copy = useCopy(task, 'MD5 摘要已复制')
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="计算 MD5"
      primaryIcon={TagRounded}
      onPrimary={digest.calculate}
      secondaryLabel="清空"
      onSecondary={digest.clear}
    >
      <ToolSectionPanel title="原始文本" trailing={<TextLength input={text} />}>
        <ToolTextArea input={text} label="原始文本" hint="输入文本，使用 UTF-8 计算摘要" minLines={7} />
        <ToolOptionSwitch title="使用大写十六进制" value={uppercase} onChange={digest.changeUppercase} />
      </ToolSectionPanel>
      <DigestPanel algorithm="md5" value={task.result} onCopy={copy} />
      <NotePanel text="MD5 适合文件或文本一致性校验，不应再用于密码存储或安全签名。" />
    </ToolPageChrome>
  )
}

export function ShaToolPage({ tool }: ToolPageProps) {
  const { text, task, uppercase, algorithm, ...digest } = useDigest<'sha1' | 'sha256'>('sha256')
  const copy = useCopy(task, 'SHA 摘要已复制')
  const { result } = task
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成 SHA 摘要"
      primaryIcon={SecurityRounded}
      onPrimary={digest.calculate}
      secondaryLabel="复制摘要"
      onSecondary={result ? () => copy(result) : undefined}
    >
      <SegmentedChoice
        label="摘要算法"
        options={{ sha1: 'SHA-1', sha256: 'SHA-256' }}
        value={algorithm}
        onChange={digest.chooseAlgorithm}
      />
      <ToolSectionPanel title="输入内容" subtitle="本地使用 UTF-8 字节计算，不会上传内容">
        <ToolTextArea input={text} label="输入内容" hint="粘贴任意文本" minLines={7} />
        <ToolOptionSwitch
          title="大写摘要"
          subtitle="仅改变显示，不改变摘要值"
          value={uppercase}
          onChange={digest.changeUppercase}
        />
      </ToolSectionPanel>
      <DigestPanel algorithm={algorithm} value={result} onCopy={copy} />
    </ToolPageChrome>
  )
}

interface DigestPanelProps {
  algorithm: keyof typeof algorithms
  value?: string
  onCopy: (value: string) => Promise<boolean>
}

function DigestPanel({ algorithm, value = '', onCopy }: DigestPanelProps) {
  const { name, bits } = algorithms[algorithm]
  return (
    <ToolResultPanel
      title={`${name} / ${bits} bit`}
      value={value}
      placeholder="摘要结果会显示在这里"
      onCopy={onCopy}
      copyLabel="复制摘要"
      monospace
    />
  )
}
