import { SoftPanel } from './soft_panel'
import { ToolOptionSwitch } from './tool_option_switch'

interface OptionsPanelProps<Name extends string, Value extends Readonly<Record<Name, boolean>>> {
  /** The title of each switch, in the order shown. */
  options: Readonly<Record<Name, string>>
  /** May hold other settings too; they stay as they are. */
  value: Value
  onChange: (value: Value) => void
}

/** The switches of a page. */
export function OptionsPanel<Name extends string, Value extends Readonly<Record<Name, boolean>>>(
  props: OptionsPanelProps<Name, Value>,
) {
  const { options, value, onChange } = props
  return (
    <SoftPanel padding="8px 16px">
      {(Object.keys(options) as Name[]).map((name) => (
        <ToolOptionSwitch
          key={name}
          title={options[name]}
          value={value[name]}
          onChange={(on) => onChange({ ...value, [name]: on })}
        />
      ))}
    </SoftPanel>
  )
}
