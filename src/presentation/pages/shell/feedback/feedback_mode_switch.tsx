import EditNoteRounded from '@mui/icons-material/EditNoteRounded'
import ReceiptLongRounded from '@mui/icons-material/ReceiptLongRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './feedback_mode_switch.module.css'

const modes = {
  form: { label: '提交反馈', icon: EditNoteRounded },
  tickets: { label: '我的工单', icon: ReceiptLongRounded },
}

export type FeedbackMode = keyof typeof modes

interface FeedbackModeSwitchProps {
  selected: FeedbackMode
  /** Also called for a tap on the selected one. */
  onChange: (mode: FeedbackMode) => void
}

export function FeedbackModeSwitch({ selected, onChange }: FeedbackModeSwitchProps) {
  return (
    <div className={styles.switch}>
      {(Object.keys(modes) as FeedbackMode[]).map((mode) => (
        <button key={mode} type="button" aria-pressed={mode === selected} onClick={() => onChange(mode)}>
          <Icon icon={modes[mode].icon} size={20} />
          {modes[mode].label}
        </button>
      ))}
    </div>
  )
}
