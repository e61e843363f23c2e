import DownloadRounded from '@mui/icons-material/DownloadRounded'
import Button from '@mui/material/Button'
import type { ReactNode } from 'react'
import type { LongText } from '@/core/long_text'
import { countCodePoints } from '@/core/text'
import type * as FourthBatchTextTools from '@/domain/services/text/fourth_batch_text_tools'
import type { Given } from '@/platform/workers/run_in_worker'
import { fourthBatchTextService } from '@/platform/workers/text/fourth_batch_text_worker'
import { type TextInput, useTextFact, useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { type ToolTask, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './fourth_batch_text_page.module.css'

type Service = typeof FourthBatchTextTools

/** One operation of the service, ready to run. */
export function operation<Name extends keyof Service>(name: Name, ...args: Given<Parameters<Service[Name]>>) {
  return (signal: AbortSignal) => fourthBatchTextService.run(name, args, signal)
}

interface PanelProps extends ToolPageProps {
  controlsTitle?: string
  /** The tool's settings. */
  children: ReactNode
  /** For tools that make a text from their settings alone. */
  needsNoText?: boolean
  resultTitle?: string
  primaryLabel: string
  primaryIcon: IconSource
  /** Empties the settings that the user typed; what was chosen stays. */
  onClear?: () => void
}

interface FourthBatchTextPageProps extends PanelProps {
  operate: (text: LongText) => (signal: AbortSignal) => Promise<string>
}

/** The page of tools that make one text of another when their button is pressed. */
export function FourthBatchTextPage({ operate, ...panels }: FourthBatchTextPageProps) {
  const text = useTextInput()
  const task = useToolTask<string>()

  const execute = () =>
    task.run((signal) => operate(text.content)(signal), {
      done: (result) => (result ? `处理完成，共 ${countCodePoints(result)} 个字符` : '处理完成，结果为空'),
      failed: '输入格式有误：',
      onError: 'clear',
    })

  return <FourthBatchTextFrame {...panels} text={text} task={task} result={task.result ?? ''} onPrimary={execute} />
}

interface FourthBatchTextFrameProps extends PanelProps {
  text: TextInput
  textTitle?: string
  textSubtitle?: string
  textHint?: string
  task: Pick<ToolTask<unknown>, 'busy' | 'notice' | 'say' | 'clear'>
  result: string
  onPrimary: () => unknown
}

/** Settings, a text, and a result that can be copied and saved. */
export function FourthBatchTextFrame(props: FourthBatchTextFrameProps) {
  const {
    tool,
    controlsTitle = '处理方式',
    children,
    needsNoText = false,
    primaryLabel,
    primaryIcon,
    onPrimary,
  } = props
  const { text, textTitle = '原始文本', textSubtitle, textHint = '输入或粘贴文本' } = props
  const { task, result, resultTitle = '处理结果', onClear } = props
  const hasText = useTextFact(text, ({ length }) => length > 0)
  const copy = useCopy(task, '结果已复制')
  const file = useResultFile(task)

  const clear = () => {
    text.value = ''
    onClear?.()
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={primaryLabel}
      primaryIcon={primaryIcon}
      primaryEnabled={(hasText || needsNoText) && !task.busy}
      onPrimary={onPrimary}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <div data-testid="text-tool-controls">
        <ToolSectionPanel title={controlsTitle}>{children}</ToolSectionPanel>
      </div>
      {!needsNoText && (
        <div data-testid="text-tool-input">
          <ToolSectionPanel title={textTitle} subtitle={textSubtitle}>
            <ToolTextArea label={textTitle} hint={textHint} input={text} minLines={8} maxLines={16} />
          </ToolSectionPanel>
        </div>
      )}
      <ToolResultPanel
        title={resultTitle}
        value={result}
        placeholder="完成操作后可在这里检查、复制或导出结果"
        onCopy={copy}
        footer={
          result && (
            <div className={styles.export}>
              <Button
                variant="soft"
                startIcon={<DownloadRounded />}
                onClick={() => file.save(result, `${tool.id}.txt`, 'text/plain;charset=utf-8')}
              >
                导出 TXT
              </Button>
            </div>
          )
        }
      />
    </ToolPageChrome>
  )
}
