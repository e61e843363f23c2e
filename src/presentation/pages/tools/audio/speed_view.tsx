import { shortDurationText } from '@/core/duration_text'
import type { Field } from '@/presentation/models/form'
import { Headline } from '@/presentation/widgets/results/headline'
import type { SoundViewProps } from './audio_tool'

export function SpeedView({ sound, form }: SoundViewProps<{ speed: Field<string> }>) {
  const speed = Number(form.shown.speed)
  return (
    <Headline text={`${speed.toFixed(2)}x`} caption={`预计时长 ${shortDurationText(sound.durationSeconds / speed)}`} />
  )
}
