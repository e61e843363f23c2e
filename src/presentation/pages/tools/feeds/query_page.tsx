import { useState } from 'react'
import { trim } from '@/core/text'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { QuestionField } from '@/presentation/widgets/fields/question_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { queries } from './queries'

/** The page of every tool of the table `queries`. */
export function QueryPage({ tool }: ToolPageProps) {
  const row = queries[tool.id]
  if (!row) throw new Error(`no query for the tool ${tool.id}`)
  const { question, address, read, View } = row
  const [label, icon] = row.action
  const [typed, setTyped] = useState('')
  const task = useOnlineAnswer({
    async ask(signal) {
      const { text, source } = await RemoteTextClient.getWithSource(address(trim(typed)), { signal })
      return { answer: read(text), source }
    },
    subject: question ? null : tool.id,
    failed: '请求失败：',
  })
  const { busy, result } = task

  const load = () => {
    const fault = question && (trim(typed) ? question.fault?.(trim(typed)) : '请输入查询内容')
    if (fault) return task.say(fault, 'error')
    task.clear()
    return task.load()
  }

  /** An answer beside another question would be wrong. */
  const type = (text: string) => {
    setTyped(text)
    if (busy || result) task.dropResult()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '正在获取' : label}
      primaryIcon={icon}
      onPrimary={load}
      secondaryLabel={result && '清空结果'}
      onSecondary={task.dropResult}
    >
      {question && (
        <ToolSectionPanel title={question.title} icon={icon} subtitle={question.subtitle}>
          <QuestionField
            label={question.title}
            hideLabel
            placeholder={question.hint}
            inputMode={question.inputMode}
            value={typed}
            onChange={type}
            onAsk={load}
          />
        </ToolSectionPanel>
      )}
      {result ? (
        <>
          <View result={result.answer} />
          <AnswerSource source={result.source} />
        </>
      ) : busy ? (
        <EmptyResult icon={<Spinner size={32} />} text="正在获取…" />
      ) : (
        <EmptyResult icon={<Icon icon={icon} size={44} />} text="结果将在这里展示" />
      )}
    </ToolPageChrome>
  )
}
