import { useState } from 'react'
import { timeText } from '@/domain/services/video/video_texts'
import { hidden } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import { RangeStrip } from '@/presentation/widgets/fields/range_strip'
import { SliderHead } from '@/presentation/widgets/fields/tool_slider'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import styles from './clip_range.module.css'
import { Still } from './still'
import type { Clip } from './use_clip'
import type { ClipViewProps } from './video_tool'

/** Shares of the clip's length, so that they suit the next clip as well. */
type Range = readonly [start: number, end: number]

/** The part of a clip that a tool takes. `RangeView` sets it. */
export function clipRange(start: number, end: number): Field<Range> {
  return hidden<Range>([start, end])
}

export function secondsOf([start, end]: Range, { durationSeconds }: Clip): Range {
  return [start * durationSeconds, end * durationSeconds]
}

export function rangeFigures({ clip, range }: { clip: Clip; range: Range }) {
  const [start, end] = secondsOf(range, clip)
  return { 时长: timeText(end - start) }
}

/** Seconds between two places. */
const step = 0.1

/** The player shows the end that was moved last. */
export function RangeView({ clip, form, busy }: ClipViewProps<{ range: Field<Range> }>) {
  const [at, setAt] = useState<number>()
  const { durationSeconds, frames } = clip
  const { range } = form.shown
  const [start, end] = secondsOf(range, clip)
  const move = (range: Range, moved: number) => {
    form.set('range', range)
    setAt(moved * durationSeconds)
  }
  return (
    <>
      <VideoPlayer file={clip.file} label="原视频" shape={clip.width / clip.height} still={frames[0]?.bytes} at={at} />
      <div inert={busy}>
        <RangeStrip
          label="保留区间"
          value={range}
          steps={Math.max(100, Math.round(durationSeconds / step))}
          textOf={(share) => timeText(share * durationSeconds)}
          onChange={move}
        >
          {frames.map((frame) => (
            <Still key={frame.positionSeconds} frame={frame} />
          ))}
        </RangeStrip>
        <div className={styles.ends}>
          <SliderHead
            label="开始"
            counted="开始时间"
            {...{ min: 0, max: end - step, step, value: start, valueText: timeText(start) }}
            onChange={(seconds) => move([seconds / durationSeconds, range[1]], seconds / durationSeconds)}
          />
          <SliderHead
            label="结束"
            counted="结束时间"
            {...{ min: start + step, max: durationSeconds, step, value: end, valueText: timeText(end) }}
            onChange={(seconds) => move([range[0], seconds / durationSeconds], seconds / durationSeconds)}
          />
        </div>
      </div>
    </>
  )
}
