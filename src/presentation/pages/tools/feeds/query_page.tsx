import { useRef } from 'react'
import { trim } from '@/core/text'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useForm } from '@/presentation/models/form'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { QuestionField } from '@/presentation/widgets/fields/question_field'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { queries } from './queries'
import { usualWords } from './query'
import styles from './query_page.module.css'

/** The page of every tool of the table `queries`. */
export function QueryPage({ tool }: ToolPageProps) {
  const row = queries[tool.id]
  if (!row) throw new Error(`no query for the tool ${tool.id}`)
  const { question, choices, address, read, done, View, text, clearsAll } = row
  const [label, icon] = row.action
  const words = { ...usualWords, ...row.words }
  const [typed, setTyped] = useKeptState('typed', '')
  const asked = useRef('')
  const form = useForm(choices?.fields ?? {})
  const asksItself = !question && (!choices || choices.askAtOnce)

  const task = useOnlineAnswer({
    async ask(signal) {
      const chosen = form.read()
      const { text, source } = await RemoteTextClient.getWithSource(address(asked.current, chosen), { signal })
      return { answer: read(text, chosen), source }
    },
    subject: asksItself ? JSON.stringify(form.shown) : null,
    done: ({ answer }) => done?.(answer, asked.current) ?? '',
    failed: words.failed,
  })
  const { busy, result } = task
  const isFound = result && text?.of(result.answer) !== ''
  const copy = useCopy(task, '')

  const load = (text = typed) => {
    const wanted = trim(text)
    const fault = question && (wanted ? question.fault?.(wanted) : words.missing)
    if (fault) return task.say(fault, 'error')
    asked.current = wanted
    // An answer beside another question would be wrong; what is only asked anew stays until the new one is there.
    if (!asksItself) task.clear()
    return task.load()
  }

  const dropOld = () => {
    if (busy || result) task.dropResult()
  }

  const type = (text: string) => {
    setTyped(text)
    dropOld()
  }

  const clearAll = () => {
    setTyped('')
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? words.busy : label}
      primaryIcon={icon}
      onPrimary={() => load()}
      secondaryLabel={clearsAll ? '清空' : (text || result) && '清空结果'}
      onSecondary={clearsAll ? clearAll : text ? task.clear : task.dropResult}
    >
      {question && (
        <ToolSectionPanel title={question.title} icon={question.icon ?? icon} subtitle={question.subtitle}>
          <QuestionField
            label={question.label ?? question.title}
            hideLabel={!question.label}
            placeholder={question.hint}
            inputMode={question.inputMode}
            value={typed}
            onChange={type}
            onAsk={() => load()}
          />
          {question.examples && (
            <div className={styles.examples}>
              {question.examples.map((example) => (
                <Button
                  key={example}
                  variant="soft"
                  onClick={() => {
                    setTyped(example)
                    load(example)
                  }}
                >
                  {example}
                </Button>
              ))}
            </div>
          )}
        </ToolSectionPanel>
      )}
      {choices && (
        <ToolSectionPanel title={choices.title} icon={choices.icon} subtitle={choices.subtitle}>
          <ToolFields form={form} panelTitle={choices.title} onChange={dropOld} />
        </ToolSectionPanel>
      )}
      {isFound ? (
        <div className={styles.answer} data-result>
          <View result={result.answer} copy={copy} />
          {text && <ToolResultPanel title={text.title} value={text.of(result.answer)} folded onCopy={copy} />}
          <AnswerSource source={result.source} />
        </div>
      ) : (
        <EmptyResult busy={busy} busyText={words.waiting} icon={<Icon icon={icon} size={44} />} text={words.empty} />
      )}
    </ToolPageChrome>
  )
}
