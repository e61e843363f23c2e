import type { Field, Form } from '@/presentation/models/fields'
import { SegmentedChoice } from './segmented_choice'
import { ToolField } from './tool_field'
import styles from './tool_fields.module.css'
import { ToolOptionSwitch } from './tool_option_switch'
import { ToolSelect } from './tool_select'
import { ToolSlider } from './tool_slider'

/** A page's settings, drawn from their table. */
export function ToolFields({ form }: { form: Form }) {
  return (
    <div className={styles.fields}>
      {Object.entries(form.fields).map(([name, field]) => (
        <div
          key={name}
          className={field.control.kind === 'switch' ? styles.switch : field.half ? styles.half : undefined}
        >
          <Control field={field} shown={form.shown[name]} onChange={(shown) => form.set(name, shown)} />
        </div>
      ))}
    </div>
  )
}

function Control({ field, shown, onChange }: { field: Field; shown: unknown; onChange: (shown: unknown) => void }) {
  const { label, control } = field
  switch (control.kind) {
    case 'segments':
    case 'chips':
      return (
        <SegmentedChoice
          label={label}
          options={control.options}
          value={String(shown)}
          onChange={onChange}
          chips={control.kind === 'chips'}
        />
      )
    case 'list':
      return <ToolSelect label={label} options={control.options} value={String(shown)} onChange={onChange} />
    case 'switch':
      return <ToolOptionSwitch title={label} subtitle={control.hint} value={shown === true} onChange={onChange} />
    case 'slider': {
      const { unit, min, max, step } = control
      return (
        <ToolSlider
          label={label}
          value={Number(shown)}
          {...{ min, max, step }}
          valueText={unit && `${shown} ${unit}`}
          onChange={onChange}
        />
      )
    }
    case 'line':
      return (
        <ToolField
          label={label}
          placeholder={control.hint ?? ' '}
          inputMode={control.inputMode}
          trailing={control.unit}
          value={String(shown)}
          onChange={onChange}
        />
      )
  }
}
