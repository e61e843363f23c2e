import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolOptionSwitch } from './tool_option_switch'

interface OptionSwitchesProps<Name extends string, Value extends Readonly<Record<Name, boolean>>> {
  /** The title of each switch, in the order shown. */
  options: Readonly<Record<Name, string>>
  /** May hold other settings too; they stay as they are. */
  value: Value
  onChange: (value: Value) => void
}

/** Rows of switches, for a panel that holds more than these. */
export function OptionSwitches<Name extends string, Value extends Readonly<Record<Name, boolean>>>(
  props: OptionSwitchesProps<Name, Value>,
) {
  const { options, value, onChange } = props
  return (
    <div>
      {(Object.keys(options) as Name[]).map((name) => (
        <ToolOptionSwitch
          key={name}
          title={options[name]}
          value={value[name]}
          onChange={(on) => onChange({ ...value, [name]: on })}
        />
      ))}
    </div>
  )
}

/** The switches of a page in a panel of their own. */
export function OptionsPanel<Name extends string, Value extends Readonly<Record<Name, boolean>>>(
  props: OptionSwitchesProps<Name, Value>,
) {
  return (
    <SoftPanel padding="8px 16px">
      <OptionSwitches {...props} />
    </SoftPanel>
  )
}
