import { useState } from 'react'
import { timeText } from '@/domain/services/video/video_texts'
import { hidden } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import { RangeStrip } from '@/presentation/widgets/fields/range_strip'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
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
  return { 开始: timeText(start), 结束: timeText(end), 时长: timeText(end - start) }
}

/** The player shows the end that was moved last. */
export function RangeView({ clip, form, busy }: ClipViewProps<{ range: Field<Range> }>) {
  const [at, setAt] = useState<number>()
  const { durationSeconds, frames } = clip
  return (
    <>
      <VideoPlayer file={clip.file} label="原视频" shape={clip.width / clip.height} still={frames[0]?.bytes} at={at} />
      <div inert={busy}>
        <RangeStrip
          label="保留区间"
          value={form.shown.range}
          textOf={(share) => timeText(share * durationSeconds)}
          onChange={(range, moved) => {
            form.set('range', range)
            setAt(moved * durationSeconds)
          }}
        >
          {frames.map((frame) => (
            <Still key={frame.positionSeconds} frame={frame} />
          ))}
        </RangeStrip>
      </div>
    </>
  )
}
