import { type ReactElement, useEffect, useRef } from 'react'
import { trim } from '@/core/text'
import { type Field, type Form, isThere } from '@/presentation/models/form'
import { ColorField } from './color_field'
import { KeyedField } from './keyed_field'
import { SegmentedChoice } from './segmented_choice'
import { SeveralChoice } from './several_choice'
import { TimeField } from './time_field'
import { ToolField } from './tool_field'
import styles from './tool_fields.module.css'
import { ToolLines } from './tool_lines'
import { ToolOptionSwitch } from './tool_option_switch'
import { ToolSelect } from './tool_select'
import { ToolSlider } from './tool_slider'

interface ToolFieldsProps {
  form: Form
  /** The title of the panel around: a choice of the same name needs no label of its own. */
  panelTitle?: string
  /** For pages with several panels: the fields of this one. */
  names?: readonly string[]
  /** Called after the user has changed a field. */
  onChange?: (name: string, shown: unknown) => void
}

/** A page's settings, drawn from their table. */
export function ToolFields({ form, panelTitle, names, onChange }: ToolFieldsProps) {
  const element = useRef<HTMLDivElement>(null)
  const { fields, shown, refused } = form

  useEffect(() => {
    if (refused) element.current?.querySelector<HTMLElement>('[data-refused=true] :is(input, textarea)')?.focus()
  }, [refused])

  const isWanted = (name: string) => !names || names.includes(name)
  return (
    <div ref={element} className={styles.fields}>
      {Object.entries(fields)
        .filter(([name, field]) => field.control.kind !== 'hidden' && isThere(field, shown) && isWanted(name))
        .map(([name, field]) => (
          <div key={name} className={styles[placeOf(field)]} data-refused={name === refused}>
            <Control
              field={field}
              shown={shown[name]}
              hideLabel={field.label === panelTitle}
              onChange={(value) => {
                form.set(name, value as never)
                onChange?.(name, value)
              }}
            />
            {field.note && <p className={styles.note}>{field.note}</p>}
            {field.limit && <Count text={String(shown[name])} limit={field.limit} />}
          </div>
        ))}
    </div>
  )
}

function Count({ text, limit }: { text: string; limit: number }) {
  const { length } = trim(text)
  return (
    <p className={`${styles.note} ${styles.count}`} data-over={length > limit}>
      {length} / {limit}
    </p>
  )
}

function placeOf({ control, half, third }: Field): string {
  if (control.kind === 'switch') return 'switch'
  return third ? 'third' : half ? 'half' : 'row'
}

interface ControlProps {
  field: Field
  shown: unknown
  hideLabel: boolean
  onChange: (shown: unknown) => void
}

function Control({ field, shown, hideLabel, onChange }: ControlProps): ReactElement | null {
  const { label, control } = field
  const text = String(shown)
  const sample = typeof field.start === 'string' ? field.start : undefined
  switch (control.kind) {
    case 'segments':
    case 'chips':
      return (
        <>
          {!hideLabel && <p className={styles.label}>{label}</p>}
          <SegmentedChoice
            label={label}
            options={control.options}
            value={text}
            onChange={onChange}
            chips={control.kind === 'chips'}
          />
        </>
      )
    case 'several':
      return (
        <>
          {!hideLabel && <p className={styles.label}>{label}</p>}
          <SeveralChoice
            label={label}
            options={control.options}
            value={shown as readonly string[]}
            onChange={onChange}
          />
        </>
      )
    case 'list':
      return <ToolSelect label={label} options={control.options} value={text} onChange={onChange} />
    case 'switch': {
      const on = shown === true
      const hint = typeof control.hint === 'function' ? control.hint(on) : control.hint
      return <ToolOptionSwitch title={label} subtitle={hint} value={on} onChange={onChange} />
    }
    case 'slider': {
      const { unit, text, ...range } = control
      const valueText = text?.(Number(shown)) ?? (unit && `${shown}${/[°%]/.test(unit) ? '' : ' '}${unit}`)
      return <ToolSlider label={label} value={Number(shown)} {...range} valueText={valueText} onChange={onChange} />
    }
    case 'line': {
      const { hint, unit, inputMode, monospace, secret, keys } = control
      const look = { placeholder: hint ?? ' ', trailing: unit, inputMode, monospace, secret }
      // The frame runs the main action at this key.
      const line = { label, ...look, enterKeyHint: 'go', value: text, onChange } as const
      return keys ? <KeyedField {...line} keys={keys} /> : <ToolField {...line} sample={sample} />
    }
    case 'lines':
      return (
        <ToolLines
          label={label}
          hint={control.hint}
          inputMode={control.inputMode}
          value={text}
          onChange={onChange}
          sample={sample}
        />
      )
    case 'time':
      return <TimeField label={label} {...control} value={text} onChange={onChange} />
    case 'color':
      return <ColorField label={label} value={text} onChange={onChange} />
    case 'hidden':
      return null
  }
}
