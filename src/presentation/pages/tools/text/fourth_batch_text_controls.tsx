import type { ComponentPropsWithoutRef, ReactNode } from 'react'
import { SegmentedChoice } from '@/presentation/widgets/segmented_choice'
import { ToolField } from '@/presentation/widgets/tool_field'
import { ToolOptionSwitch } from '@/presentation/widgets/tool_option_switch'
import { ToolSlider } from '@/presentation/widgets/tool_slider'

/** One setting of a tool: what it is at first, and how it is shown. */
export interface Control<Value> {
  readonly initial: Value
  /** What the user typed is emptied together with the text; what the user chose stays. */
  readonly isTyped?: boolean
  draw(value: Value, onChange: (value: Value) => void): ReactNode
}

export function segments<Value extends string>(
  label: string,
  options: Readonly<Record<Value, string>>,
  initial: NoInfer<Value>,
): Control<Value> {
  return {
    initial,
    draw: (value, onChange) => <SegmentedChoice {...{ label, options, value, onChange }} />,
  }
}

export function toggle(title: string, initial: boolean): Control<boolean> {
  return {
    initial,
    draw: (value, onChange) => <ToolOptionSwitch {...{ title, value, onChange }} />,
  }
}

interface SliderSettings {
  readonly min: number
  readonly max: number
  readonly step: number
  readonly unit: string
  readonly initial: number
}

export function slider(label: string, { unit, initial, ...range }: SliderSettings): Control<number> {
  return {
    initial,
    draw: (value, onChange) => <ToolSlider {...{ label, value, onChange, ...range }} valueText={`${value} ${unit}`} />,
  }
}

export function field(
  label: string,
  input: Pick<ComponentPropsWithoutRef<'input'>, 'inputMode' | 'placeholder'> = {},
): Control<string> {
  return {
    initial: '',
    isTyped: true,
    draw: (value, onChange) => <ToolField {...{ label, value, onChange, ...input }} />,
  }
}
