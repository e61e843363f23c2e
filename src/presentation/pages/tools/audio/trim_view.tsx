import { useEffect, useState } from 'react'
import { exactDurationText } from '@/core/duration_text'
import type { Field } from '@/presentation/models/form'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { analyzeSound } from './analyze_sound'
import type { SoundViewProps } from './audio_tool'
import styles from './sound_views.module.css'
import type { PickedSound } from './use_sound'

const bars = 84
/** Seconds between start and end, and between two places on a slider. */
const step = 0.1

/** The sound's waveform with the part that stays, and sliders for its start and end. */
export function TrimView({ sound, form }: SoundViewProps<{ start: Field<number>; end: Field<number> }>) {
  const { durationSeconds } = sound
  const { start, end } = form.shown
  const waveform = useWaveform(sound)
  // The last place is the very end, which mostly lies between two.
  const slider = { min: 0, max: Math.ceil(durationSeconds / step) * step, step }
  return (
    <>
      <div className={styles.waveform} aria-hidden="true">
        {Array.from({ length: bars }, (_, bar) => {
          const at = ((bar + 0.5) / bars) * durationSeconds
          const height = `${Math.max(4, 100 * (waveform?.[bar] ?? 0))}%`
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place
          return <span key={bar} style={{ height }} data-kept={at >= start && at <= end} />
        })}
      </div>
      <ToolSlider
        {...slider}
        label="开始"
        counted="开始时间"
        value={start}
        valueText={exactDurationText(start)}
        onChange={(seconds) => form.set('start', Math.max(0, Math.min(seconds, end - step)))}
      />
      <ToolSlider
        {...slider}
        label="结束"
        counted="结束时间"
        value={end}
        valueText={exactDurationText(end)}
        onChange={(seconds) => form.set('end', Math.min(durationSeconds, Math.max(seconds, start + step)))}
      />
      <p className={styles.kept}>保留 {exactDurationText(end - start)}</p>
    </>
  )
}

/** The loudest bar has the full height. Comes after the page; without it the sliders work all the same. */
function useWaveform(sound: PickedSound) {
  const [measured, setMeasured] = useState<{ sound: PickedSound; waveform: readonly number[] }>()
  const isThere = measured?.sound === sound
  useEffect(() => {
    if (isThere) return
    const page = new AbortController()
    analyzeSound(sound, bars, { signal: page.signal })
      .then(({ waveform }) => {
        const loudest = Math.max(...waveform) || 1
        setMeasured({ sound, waveform: waveform.map((peak) => peak / loudest) })
      })
      .catch(() => {})
    return () => page.abort()
  }, [sound, isThere])
  return isThere ? measured.waveform : undefined
}
