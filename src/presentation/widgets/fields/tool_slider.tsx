import AddCircleOutlineRounded from '@mui/icons-material/AddCircleOutlineRounded'
import RemoveCircleOutlineRounded from '@mui/icons-material/RemoveCircleOutlineRounded'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { Slider, type SliderProps } from './slider'
import { StepButton } from './step_button'
import styles from './tool_slider.module.css'

interface ToolSliderProps extends SliderProps {
  /** What the buttons for one step less and one more are named after, such as "数量". Without it there are none. */
  counted?: string
}

/** A number chosen by sliding, with its label and value above. */
export function ToolSlider(props: ToolSliderProps) {
  const { label, value, min, max, step, onChange, valueText = String(value) } = props
  return (
    <div>
      <SliderHead {...props} />
      <Slider {...{ label, value, min, max, step, onChange, valueText }} />
    </div>
  )
}

/** The label and value alone, for a number that is also set elsewhere. */
export function SliderHead(props: ToolSliderProps) {
  const { label, value, min, max, step = 1, onChange, valueText = String(value), counted } = props
  const stepButton = (name: string, icon: IconSource, by: number) =>
    counted && (
      <StepButton
        label={name + counted}
        icon={icon}
        disabled={value + by < min || value + by > max}
        onStep={(steps) => onChange(Math.min(max, Math.max(min, value + steps * by)))}
      />
    )
  return (
    <div className={styles.head}>
      <span className={styles.label}>{label}</span>
      {stepButton('减少', RemoveCircleOutlineRounded, -step)}
      {/* The slider itself tells its value; the buttons don't. */}
      <output className={styles.value} aria-live={counted ? 'polite' : 'off'}>
        {valueText}
      </output>
      {stepButton('增加', AddCircleOutlineRounded, step)}
    </div>
  )
}
