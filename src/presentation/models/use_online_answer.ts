import { useEffectEvent, useLayoutEffect } from 'react'
import { type AnswerSource, answerTime } from '@/core/answer_source'
import { useReturnOnAnotherDay } from './use_today'
import { type Notice, nothing, useToolTask } from './use_tool_task'

interface Sourced {
  /** Undefined where the service answers from what it has itself. */
  readonly source: AnswerSource | undefined
}

interface OnlineQuestion<Answer> {
  /** Gets what is shown already, for lists that grow. */
  readonly ask: (signal: AbortSignal, shown: Answer | undefined) => Promise<Answer>
  /**
   * What the answer belongs to, such as a region or a platform. It is asked for when the page opens and when this changes,
   * and nothing of another subject stays. Null while the user has yet to ask.
   */
  readonly subject?: string | null
  /** Leaves the old subject's answer on the page until the new one's is there. */
  readonly keepShown?: boolean
  /** Said while it is asked; an empty text takes away what was said before. */
  readonly working?: string | ((shown: Answer | undefined) => string)
  readonly done?: string | ((answer: Answer) => string | Notice)
  readonly failed?: string
}

/**
 * What an online service has to say now. `load` asks anew, or for more of a list that grows, which `restart` begins again.
 * The newest request wins, and older ones change nothing. An answer that stands in for a source that is away never passes
 * as new.
 */
export function useOnlineAnswer<Answer extends Sourced>(question: OnlineQuestion<Answer>) {
  const { subject = '', working, done = '', failed } = question
  const task = useToolTask<Answer>()

  const ask = (shown?: Answer) => {
    const doing = typeof working === 'function' ? working(shown) : working
    if (doing !== undefined) task.say(doing, 'plain')
    const said = (answer: Answer) => oldAnswer(answer) ?? (typeof done === 'function' ? done(answer) : done)
    return task.run((signal) => question.ask(signal, shown), { done: said, failed })
  }

  const begin = useEffectEvent(() => {
    if (!question.keepShown) task.clear()
    if (subject !== null) ask()
  })
  // Before the page is drawn: the heading of one subject never stands above the rows of another.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another subject is another question
  useLayoutEffect(begin, [subject])

  // Who comes back in the morning finds today's, and no "今日" above yesterday's.
  useReturnOnAnotherDay(() => {
    if (subject !== null && task.result?.source) ask()
  })

  return { ...task, load: () => ask(task.result), restart: () => ask() }
}

function oldAnswer({ source }: Sourced): Notice | undefined {
  return source?.kept ? nothing(`暂时连不上来源，这是 ${answerTime(source)} 的内容`) : undefined
}
