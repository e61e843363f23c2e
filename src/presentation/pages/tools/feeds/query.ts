import type { ComponentType, HTMLAttributes } from 'react'
import type { IconSource } from '@/presentation/widgets/basics/icon'

/** A tool that shows what one online service answers: whom it asks, how it reads the answer, and how that is shown. */
export interface Query<Result> {
  readonly action: readonly [label: string, icon: IconSource]
  /** What the user types. Without it the page asks when it opens. */
  readonly question?: {
    readonly title: string
    readonly hint: string
    readonly subtitle?: string
    readonly inputMode?: HTMLAttributes<HTMLInputElement>['inputMode']
    /** What is wrong with it, as a sentence. */
    readonly fault?: (question: string) => string | undefined
  }
  readonly address: (question: string) => string
  /** Throws plain errors: the page says "请求失败：" before them. */
  readonly read: (reply: string) => Result
  readonly View: ComponentType<{ result: Result }>
}

// biome-ignore lint/suspicious/noExplicitAny: each query has a result of its own
export type AnyQuery = Query<any>

export function query<Result>(row: Query<Result>): AnyQuery {
  return row
}
