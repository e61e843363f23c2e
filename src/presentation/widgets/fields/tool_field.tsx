import VisibilityOffRounded from '@mui/icons-material/VisibilityOffRounded'
import VisibilityRounded from '@mui/icons-material/VisibilityRounded'
import { type ComponentPropsWithoutRef, type ReactNode, useState } from 'react'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './tool_field.module.css'

interface ToolFieldProps extends Omit<ComponentPropsWithoutRef<'input'>, 'value' | 'onChange' | 'className' | 'style'> {
  label: string
  /** For a field whose panel already bears its name. Screen readers still name it. */
  hideLabel?: boolean
  monospace?: boolean
  /** Hides the text until the user wants to see it. */
  secret?: boolean
  /** The example that stands there at first. The tap that begins editing selects it. */
  sample?: string
  value: string
  onChange: (value: string) => void
  /** Beside the text: a unit, or a button. */
  trailing?: ReactNode
}

/** A short text on one line, under its label. Everything else that an input knows can be given too. */
export function ToolField(props: ToolFieldProps) {
  const {
    label,
    hideLabel = false,
    monospace = false,
    secret = false,
    sample,
    value,
    onChange,
    trailing,
    ...input
  } = props
  const { inputMode } = input
  // Whoever taps on a number or an example wants another one.
  const replaces = (inputMode && inputMode !== 'url') || value === sample
  const [revealed, setRevealed] = useState(false)
  const hidden = secret && !revealed
  const end = secret ? <RevealButton revealed={revealed} onChange={setRevealed} /> : trailing
  const look = [
    styles.input,
    hideLabel && styles.unlabelled,
    monospace && styles.monospace,
    // No password field: browsers would offer to store what is typed.
    hidden && styles.hidden,
  ]
  return (
    <label className={styles.field}>
      <input
        type="text"
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        placeholder=" "
        onFocus={replaces ? selectAll : undefined}
        aria-label={hideLabel ? label : undefined}
        {...input}
        className={look.filter(Boolean).join(' ')}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
      {!hideLabel && <span className={styles.label}>{label}</span>}
      {end && <span className={styles.trailing}>{end}</span>}
    </label>
  )
}

/** How long after the focus its tap ends at most. */
const tapMilliseconds = 500

/** For the focus of a field whose text is to be replaced. */
export function selectAll({ currentTarget: field }: { currentTarget: HTMLInputElement | HTMLTextAreaElement }): void {
  field.select()
  // At the end of the tap WebKit puts the cursor where the finger was.
  const selectAgain = () => setTimeout(() => field.selectionStart === field.selectionEnd && field.select())
  field.addEventListener('click', selectAgain, { once: true })
  setTimeout(() => field.removeEventListener('click', selectAgain), tapMilliseconds)
}

function RevealButton({ revealed, onChange }: { revealed: boolean; onChange: (revealed: boolean) => void }) {
  return (
    <button
      type="button"
      className={styles.reveal}
      aria-label="显示内容"
      aria-pressed={revealed}
      onClick={() => onChange(!revealed)}
    >
      <Icon icon={revealed ? VisibilityOffRounded : VisibilityRounded} size={22} />
    </button>
  )
}
