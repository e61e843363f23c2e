import { useState } from 'react'
import { useFoundInTab, useTabMemory } from './use_tab_memory'

/** One setting of a tool: what it is called, how it begins, how it is drawn, and how its value is read. */
export interface Field<Shown = unknown, Value = Shown> {
  readonly label: string
  /** What it shows when the page opens; a function where that depends on the moment. */
  readonly start: Shown | (() => Shown)
  readonly control: Control
  /** Throws a FormatError in the user's words. Without it the value is what is shown. */
  readonly read?: (shown: Shown) => Value
  /** Takes half a row. */
  readonly half?: boolean
  readonly third?: boolean
  /** What one should know of it, below the field. */
  readonly note?: string
  /** The field counts its characters up to this. It takes more: whoever reads it refuses them. */
  readonly limit?: number
  readonly onlyIf?: { readonly name: string; readonly values: readonly unknown[] }
}

/** The text of each option by its value, in the order shown. */
export type Options<Option extends string = string> = Readonly<Record<Option, string>>

export type Control =
  | { readonly kind: 'segments' | 'chips' | 'list'; readonly options: Options }
  | { readonly kind: 'several'; readonly options: Options }
  | { readonly kind: 'switch'; readonly hint?: string | ((on: boolean) => string) }
  | {
      readonly kind: 'slider'
      readonly min: number
      readonly max: number
      readonly step?: number
      readonly unit?: string
      /** The value as it is shown, where a unit isn't enough. */
      readonly text?: (value: number) => string
      /** Has buttons for one step less and one more, named after this: "减少数量", "增加数量". */
      readonly counted?: string
    }
  | {
      readonly kind: 'line'
      readonly hint?: string
      readonly unit?: string
      readonly inputMode?: 'text' | 'numeric' | 'decimal' | 'url'
      readonly monospace?: boolean
      readonly secret?: boolean
      /** Buttons that write into it. */
      readonly keys?: readonly string[]
    }
  | { readonly kind: 'lines'; readonly hint?: string; readonly inputMode?: 'url' }
  | {
      readonly kind: 'time'
      readonly type: 'date' | 'datetime-local'
      readonly min?: string
      readonly max?: string
      /** Can be emptied; others then take back the date they had. */
      readonly optional?: boolean
    }
  | { readonly kind: 'color' }
  /** Set by other means than a field, such as a finger on a picture. */
  | { readonly kind: 'hidden' }

// biome-ignore lint/suspicious/noExplicitAny: each field has types of its own
export type Fields = Readonly<Record<string, Field<any, any>>>
export type Values<F extends Fields> = {
  readonly [Name in keyof F]: F[Name] extends Field<infer _, infer Value> ? Value : never
}
export type Shown<F extends Fields> = {
  readonly [Name in keyof F]: F[Name] extends Field<infer Shown, infer _> ? Shown : never
}

const typedKinds: readonly Control['kind'][] = ['line', 'lines']

/** What a page's fields show now. */
export interface Form<F extends Fields = Fields> {
  readonly fields: F
  readonly shown: Shown<F>
  /** The field that couldn't be read; it takes the focus. */
  readonly refused?: string
  /** Whether all fields are as they began. */
  readonly isUntouched: boolean
  set<Name extends keyof F>(name: Name, shown: Shown<F>[Name]): void
  /** Several at once, such as what was measured from a picked file. */
  fill(shown: Partial<Shown<F>>): void
  /** Empties what was typed; what was chosen stays. */
  clearTyped(): void
  /** All fields as the page opened. */
  reset(): void
  /** The first field that can't be read speaks, in the order shown. */
  read(): Values<F>
  /** The same for what follows the typing: nothing while a field can't be read, and nobody hears of it. */
  peek(): Values<F> | undefined
}

/**
 * The fields of a page or a dialog. Those of a page show again what was in them when the phone dropped it, and while
 * something `stays` that belongs to them also when it is opened again.
 */
export function useForm<F extends Fields>(fields: F, stays: () => boolean = () => false): Form<F> {
  const name = Object.keys(fields).join()
  const found = useFoundInTab<Partial<Shown<F>>>(name)
  const [begun, setBegun] = useState(() => startOf(fields))
  const [{ shown, refused }, setState] = useState(() => ({
    shown: { ...begun, ...found },
    refused: undefined as string | undefined,
  }))
  const show = (change: (before: Shown<F>) => Shown<F>) =>
    setState((before) => ({ shown: change(before.shown), refused: undefined }))
  const isUntouched = Object.keys(begun).every((name) => shown[name] === begun[name])
  // What depends on the moment, such as today's date, is another one by then.
  const read = () => (isUntouched ? undefined : withoutSecrets(fields, shown))
  useTabMemory(name, read, () => (stays() ? read() : undefined))

  return {
    fields,
    shown,
    refused,
    isUntouched,
    set: (name, value) => show((before) => ({ ...before, [name]: value })),
    fill: (values) => show((before) => ({ ...before, ...values })),
    reset() {
      const start = startOf(fields)
      setBegun(start)
      show(() => start)
    },
    clearTyped: () =>
      show((before) => {
        const emptied = Object.keys(fields).filter((name) =>
          typedKinds.includes(fields[name]?.control.kind ?? 'switch'),
        )
        return { ...before, ...Object.fromEntries(emptied.map((name) => [name, ''])) }
      }),
    read: () => valuesOf(fields, shown, (name) => setState((before) => ({ ...before, refused: name }))),
    peek() {
      try {
        return valuesOf(fields, shown)
      } catch {
        return undefined
      }
    },
  }
}

/** Browsers write to the disk what a page keeps. */
function withoutSecrets<F extends Fields>(fields: F, shown: Shown<F>): Partial<Shown<F>> {
  const open = Object.entries(shown).filter(([name]) => {
    const control = fields[name]?.control
    return !(control?.kind === 'line' && control.secret)
  })
  return Object.fromEntries(open) as Partial<Shown<F>>
}

/** Whether a field is drawn and read. */
export function isThere({ onlyIf }: Pick<Field, 'onlyIf'>, shown: Readonly<Record<string, unknown>>): boolean {
  if (!onlyIf) return true
  if (!(onlyIf.name in shown)) throw new Error(`onlyIf: there is no field ${onlyIf.name}`)
  return onlyIf.values.includes(shown[onlyIf.name])
}

function startOf<F extends Fields>(fields: F): Shown<F> {
  return Object.fromEntries(
    Object.entries(fields).map(([name, { start }]) => [name, typeof start === 'function' ? start() : start]),
  ) as Shown<F>
}

function valuesOf<F extends Fields>(fields: F, shown: Shown<F>, onRefused?: (name: string) => void): Values<F> {
  const values: Record<string, unknown> = {}
  for (const [name, field] of Object.entries(fields)) {
    if (!isThere(field, shown)) continue
    try {
      values[name] = field.read ? field.read(shown[name]) : shown[name]
    } catch (error) {
      onRefused?.(name)
      throw error
    }
  }
  return values as Values<F>
}
