import { useState } from 'react'
import { FormatError } from '@/core/errors'
import { parseInteger, parseReal } from '@/core/number_text'
import { trim } from '@/core/text'

/** One setting of a tool: what it is called, how it begins, how it is drawn, and how its value is read. */
export interface Field<Shown = unknown, Value = Shown> {
  readonly label: string
  readonly start: Shown
  readonly control: Control
  /** Throws a FormatError in the user's words. Without it the value is what is shown. */
  readonly read?: (shown: Shown) => Value
  /** Takes half a row. */
  readonly half?: boolean
}

export type Control =
  | { readonly kind: 'segments' | 'chips' | 'list'; readonly options: Readonly<Record<string, string>> }
  | { readonly kind: 'switch'; readonly hint?: string }
  | {
      readonly kind: 'slider'
      readonly min: number
      readonly max: number
      readonly step?: number
      readonly unit?: string
    }
  | {
      readonly kind: 'line'
      readonly hint?: string
      readonly unit?: string
      readonly inputMode?: 'numeric' | 'decimal'
    }

// biome-ignore lint/suspicious/noExplicitAny: each field has types of its own
export type Fields = Readonly<Record<string, Field<any, any>>>
export type Values<F extends Fields> = {
  readonly [Name in keyof F]: F[Name] extends Field<infer _, infer Value> ? Value : never
}

export function choice<Option extends string>(
  label: string,
  options: Readonly<Record<Option, string>>,
  { kind = 'segments', start }: { kind?: 'segments' | 'chips' | 'list'; start?: NoInfer<Option> } = {},
): Field<Option> {
  return { label, start: start ?? (Object.keys(options)[0] as Option), control: { kind, options } }
}

export function toggle(label: string, start = false, hint?: string): Field<boolean> {
  return { label, start, control: { kind: 'switch', hint } }
}

export function slider(
  label: string,
  start: number,
  range: { min: number; max: number; step?: number; unit?: string },
): Field<number> {
  return { label, start, control: { kind: 'slider', ...range } }
}

export function line(label: string, { hint, half }: { hint?: string; half?: boolean } = {}): Field<string> {
  return { label, start: '', half, control: { kind: 'line', hint } }
}

interface NumberRules {
  readonly min: number
  readonly max: number
  readonly unit?: string
  readonly start?: string
}

export function number(label: string, { min, max, unit, start = '' }: NumberRules): Field<string, number> {
  const read = (shown: string) => {
    if (trim(shown) === '') throw new FormatError(`请输入${label}`)
    const value = parseReal(shown)
    if (value === undefined) throw new FormatError(`${label}不是有效的数字`)
    if (!(value >= min && value <= max)) throw new FormatError(`${label}必须在 ${min} 到 ${max} 之间`)
    return value
  }
  return { label, start, read, control: { kind: 'line', unit, inputMode: 'decimal' } }
}

/** The same seed gives the same result again; an empty field gives another one each time. */
export const seed: Field<string, bigint | undefined> = {
  label: '固定随机种子（可选）',
  start: '',
  control: { kind: 'line', inputMode: 'numeric' },
  read(shown) {
    if (trim(shown) === '') return undefined
    const value = parseInteger(trim(shown))
    if (value === undefined) throw new FormatError('随机种子必须是整数，例如 42')
    return value
  },
}

/** What a page's fields show now. */
export interface Form<F extends Fields = Fields> {
  readonly fields: F
  readonly shown: Readonly<Record<string, unknown>>
  set(name: string, shown: unknown): void
  /** Empties what was typed; what was chosen stays. */
  clearTyped(): void
  /** The first field that can't be read speaks, in the order shown. */
  read(): Values<F>
}

export function useForm<F extends Fields>(fields: F): Form<F> {
  const starts = () => Object.fromEntries(Object.entries(fields).map(([name, { start }]) => [name, start as unknown]))
  const [shown, setShown] = useState(starts)
  return {
    fields,
    shown,
    set: (name, value) => setShown((before) => ({ ...before, [name]: value })),
    clearTyped: () =>
      setShown((before) =>
        Object.fromEntries(
          Object.entries(before).map(([name, value]) => [name, fields[name]?.control.kind === 'line' ? '' : value]),
        ),
      ),
    read: () =>
      Object.fromEntries(
        Object.entries(fields).map(([name, field]) => [name, field.read ? field.read(shown[name]) : shown[name]]),
      ) as Values<F>,
  }
}
