import type { ComponentType, HTMLAttributes } from 'react'
import { type Row, rowsAsText } from '@/domain/services/feeds/lookup_replies'
import type { Fields, Values } from '@/presentation/models/form'
import { type Notice, nothing } from '@/presentation/models/use_tool_task'
import type { IconSource } from '@/presentation/widgets/basics/icon'

/** What the page says, where a tool doesn't say it otherwise. */
export const usualWords = {
  busy: '正在获取',
  waiting: '正在获取…',
  empty: '结果将在这里展示',
  missing: '请输入查询内容',
  failed: '请求失败：',
}

export interface AnswerViewProps<Result> {
  readonly result: Result
  /** Copies a part of the answer for signed-in users. */
  readonly copy: (text: string) => Promise<boolean>
}

/** A tool that shows what one online service answers: whom it asks, how it reads the answer, and how that is shown. */
export interface Query<Result, F extends Fields> {
  readonly action: readonly [label: string, icon: IconSource]
  readonly words?: Partial<typeof usualWords>
  /** "清空" takes away the question too. */
  readonly clearsAll?: boolean
  /** What the user types. Without it, and without choices that wait for the button, the page asks when it opens. */
  readonly question?: {
    readonly title: string
    /** Of the field, where it isn't the title. */
    readonly label?: string
    readonly icon?: IconSource
    readonly hint: string
    readonly subtitle?: string
    readonly inputMode?: HTMLAttributes<HTMLInputElement>['inputMode']
    /** Asked for by a tap. */
    readonly examples?: readonly string[]
    /** What is wrong with it, as a sentence. */
    readonly fault?: (question: string) => string | undefined
  }
  /** What the user chooses. */
  readonly choices?: {
    readonly title: string
    readonly icon: IconSource
    readonly subtitle?: string
    readonly fields: F
    /** Another choice asks at once, instead of waiting for the button. */
    readonly askAtOnce?: boolean
  }
  readonly address: (question: string, choices: Values<F>) => string
  /** Throws plain errors: the page says "请求失败：" before them. */
  readonly read: (reply: string, choices: Values<F>) => Result
  /** Said of an answer that holds nothing. */
  readonly done?: (result: Result, question: string) => string | Notice
  readonly View: ComponentType<AnswerViewProps<Result>>
  /** The whole answer as a text, to copy. */
  readonly text?: { readonly title: string; readonly of: (result: Result) => string }
}

// biome-ignore lint/suspicious/noExplicitAny: each query has a result and choices of its own
export type AnyQuery = Query<any, any>

// biome-ignore lint/complexity/noBannedTypes: no choices at all
export function query<Result, F extends Fields = {}>(row: Query<Result, F>): AnyQuery {
  return row
}

/** A query whose answer is rows of values with their labels, which are also copied as a text. */
// biome-ignore lint/complexity/noBannedTypes: no choices at all
export function lookUp<F extends Fields = {}>(
  row: Omit<Query<readonly Row[], F>, 'text' | 'done'> & { readonly title: string },
): AnyQuery {
  return {
    words: { busy: '正在请求', waiting: '正在获取实时数据…', empty: '尚无结果' },
    ...row,
    text: { title: row.title, of: rowsAsText },
    done: (rows: readonly Row[]) => (rows.length > 0 ? '' : nothing('服务返回成功，但没有找到匹配数据')),
  }
}
