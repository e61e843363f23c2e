import { useState } from 'react'
import { FormatError } from '@/core/errors'
import { countCodePoints } from '@/core/text'
import { useTextInput } from '@/presentation/models/text_input'
import { useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { TextEditorPanel } from '@/presentation/widgets/text_editor_panel'
import { ToolSectionPanel } from '@/presentation/widgets/tool_section_panel'
import styles from './fourth_batch_text.module.css'
import { FourthBatchTextFrame } from './fourth_batch_text_frame'
import { type TextTool, textTools } from './fourth_batch_text_operations'

/** One page for all tools of the table. */
export function FourthBatchTextPage({ tool }: ToolPageProps) {
  const { action, icon, controlsTitle, controls, resultTitle, needsNoText, operate } = textToolOf(tool.id)
  const text = useTextInput()
  const [values, setValues] = useState(() => initialValues(controls))
  const task = useToolTask<string>()

  const execute = () =>
    task.run((signal) => operate(text.content, values)(signal), {
      done: (result) => (result ? `处理完成，共 ${countCodePoints(result)} 个字符` : '处理完成，结果为空'),
      failed: '输入格式有误：',
      onError: 'clear',
    })

  const emptyFields = () => {
    const fields = Object.entries(controls).filter(([, { isTyped }]) => isTyped)
    setValues({ ...values, ...initialValues(Object.fromEntries(fields)) })
  }

  return (
    <FourthBatchTextFrame
      tool={tool}
      text={text}
      needsNoText={needsNoText}
      task={task}
      result={task.result ?? ''}
      resultTitle={resultTitle}
      primaryLabel={action}
      primaryIcon={icon}
      onPrimary={execute}
      onClear={emptyFields}
    >
      <ToolSectionPanel title={controlsTitle}>
        <div className={styles.controls}>
          {Object.entries(controls).map(([name, { isTyped, draw }]) => (
            <div key={name} className={isTyped ? styles.field : styles.row}>
              {draw(values[name], (value) => setValues({ ...values, [name]: value }))}
            </div>
          ))}
        </div>
      </ToolSectionPanel>
      {!needsNoText && <TextEditorPanel title="原始文本" hint="输入或粘贴文本" input={text} />}
    </FourthBatchTextFrame>
  )
}

function textToolOf(id: string): TextTool {
  const textTool = textTools[id]
  if (!textTool) throw new FormatError('暂不支持此文本操作')
  return textTool
}

function initialValues(controls: TextTool['controls']): Record<string, unknown> {
  return Object.fromEntries(Object.entries(controls).map(([name, { initial }]) => [name, initial]))
}
