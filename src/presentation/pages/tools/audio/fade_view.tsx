import type { Field } from '@/presentation/models/form'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import type { SoundViewProps } from './audio_tool'
import styles from './sound_views.module.css'

/** How loud the sound is from its start to its end, and how long it takes to get there. */
export function FadeView({ sound, form }: SoundViewProps<{ fadeIn: Field<number>; fadeOut: Field<number> }>) {
  const { durationSeconds } = sound
  const { fadeIn, fadeOut } = form.shown
  const up = (100 * fadeIn) / durationSeconds
  const down = 100 - (100 * fadeOut) / durationSeconds
  const slider = (label: string, name: keyof typeof form.shown) => (
    <ToolSlider
      label={label}
      value={form.shown[name]}
      min={0}
      max={durationSeconds / 2}
      step={durationSeconds < 5 ? 0.01 : 0.1}
      valueText={`${form.shown[name].toFixed(1)} 秒`}
      onChange={(seconds) => form.set(name, seconds)}
    />
  )
  return (
    <>
      <svg className={styles.fade} viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden="true">
        <polyline points={`0,100 ${up},0 ${down},0 100,100`} />
      </svg>
      {slider('淡入', 'fadeIn')}
      {slider('淡出', 'fadeOut')}
    </>
  )
}
