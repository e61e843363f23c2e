import VideoLibraryRounded from '@mui/icons-material/VideoLibraryRounded'
import { useState } from 'react'
import { baseName } from '@/core/file_names'
import type { VideoEditResult } from '@/domain/services/media/media_model'
import type { VideoSegmentPlan } from '@/domain/services/video/video_split_tools'
import { sizeText, timeText } from '@/domain/services/video/video_texts'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import type { Clip } from './use_clip'
import styles from './video_segments.module.css'
import type { ClipResultProps } from './video_tool'

export interface VideoSegment extends VideoSegmentPlan {
  readonly result: VideoEditResult
}

export function segmentName({ file }: Clip, { index, result }: VideoSegment): string {
  return `${baseName(file.name)}-part-${String(index).padStart(2, '0')}.${result.extension}`
}

/** The pieces of a clip: a tap plays one, and each can be saved by itself. */
export function VideoSegments({ result: segments, clip, save }: ClipResultProps<readonly VideoSegment[]>) {
  const [chosen, setChosen] = useState(0)
  const playing = segments[chosen] ?? segments[0]
  return (
    <ToolSectionPanel
      title="分割结果"
      icon={VideoLibraryRounded}
      subtitle={`${segments.length} 段已生成，可单独导出或打包下载`}
      data-result
    >
      {playing && (
        <VideoPlayer file={playing.result.bytes} label={`第 ${playing.index} 段`} shape={clip.width / clip.height} />
      )}
      <ol className={styles.segments}>
        {segments.map((segment, at) => {
          const { index, startSeconds, endSeconds, result } = segment
          const saveSegment = () =>
            save?.(result.bytes, segmentName(clip, segment), result.mimeType, `第 ${index} 段已导出到`)
          return (
            <li key={index} className={styles.segment} data-chosen={segment === playing}>
              <button type="button" aria-pressed={segment === playing} onClick={() => setChosen(at)}>
                <span className={styles.number}>{index}</span>
                <span>
                  <strong>第 {index} 段</strong>
                  <small>
                    {timeText(startSeconds)}–{timeText(endSeconds)} · {sizeText(result.bytes.size)}
                  </small>
                </span>
              </button>
              <SaveButton label={`导出第 ${index} 段`} onSave={save && saveSegment} />
            </li>
          )
        })}
      </ol>
    </ToolSectionPanel>
  )
}
