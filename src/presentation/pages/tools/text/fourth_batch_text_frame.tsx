import DownloadRounded from '@mui/icons-material/DownloadRounded'
import Button from '@mui/material/Button'
import type { ReactNode } from 'react'
import { type TextInput, useTextFact } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import type { IconSource } from '@/presentation/widgets/icon'
import { ToolResultPanel } from '@/presentation/widgets/tool_result_panel'
import styles from './fourth_batch_text.module.css'

interface FourthBatchTextFrameProps extends ToolPageProps {
  text: TextInput
  /** For tools that make a text from their settings alone. */
  needsNoText?: boolean
  task: Pick<ToolTask<unknown>, 'busy' | 'notice' | 'say' | 'clear'>
  result: string
  resultTitle?: string
  primaryLabel: string
  primaryIcon: IconSource
  onPrimary: () => unknown
  /** Empties what the user typed besides the text. */
  onClear: () => void
  /** The settings and the field for the text. */
  children: ReactNode
}

/** What these pages share: the buttons, and a result that can be copied and saved. */
export function FourthBatchTextFrame(props: FourthBatchTextFrameProps) {
  const {
    tool,
    text,
    needsNoText = false,
    task,
    result,
    resultTitle = '处理结果',
    onClear,
    children,
    ...primary
  } = props
  const hasText = useTextFact(text, ({ length }) => length > 0)
  const copy = useCopy(task, '结果已复制')
  const file = useResultFile(task)

  const clear = () => {
    text.value = ''
    onClear()
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryEnabled={(hasText || needsNoText) && !task.busy}
      secondaryLabel="清空"
      onSecondary={clear}
      {...primary}
    >
      {children}
      <ToolResultPanel
        title={resultTitle}
        value={result}
        placeholder="完成操作后可在这里检查、复制或导出结果"
        onCopy={copy}
        footer={
          result && (
            <div className={styles.export}>
              <Button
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
