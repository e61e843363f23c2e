import DownloadRounded from '@mui/icons-material/DownloadRounded'
import PlaylistAddRounded from '@mui/icons-material/PlaylistAddRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import VideoLibraryRounded from '@mui/icons-material/VideoLibraryRounded'
import { nameFor } from '@/core/file_names'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { largestOf } from '@/domain/services/media/video_size'
import { brokenOffText, durationText, sizeText } from '@/domain/services/video/video_texts'
import { videoFiles } from '@/platform/files/import_filters'
import * as AudioMediaService from '@/platform/media/audio_media_service'
import { openedClip } from '@/platform/media/opened_clip'
import * as VideoFrameService from '@/platform/media/video_frame_service'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useOpenedFiles } from '@/presentation/models/use_opened_files'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SortableList } from '@/presentation/widgets/fields/sortable_list'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import { PickClip } from './pick_clip'
import { whyBehind } from './why_behind'

/** Joins clips in the order of their list. */
export function VideoMergePage({ tool }: ToolPageProps) {
  const task = useToolTask<MediaProcessResult>()
  const saved = useResultFile(task)
  const { files, opening, add, change } = useOpenedFiles(task, { filter: videoFiles, open: openClip }, () => {
    task.clear()
    saved.dismiss()
  })
  const { result } = task
  const [first, ...additional] = files
  const busy = task.busy || opening
  const size = first && largestOf([first, ...additional])
  useLongWork(task, saved)

  const choose = async () => {
    const broken = (await add()).flatMap((clip) => {
      const text = brokenOffText(clip)
      return text ? [`${clip.file.name}：${text}`] : []
    })
    if (broken.length > 0) task.say(broken.join('；'))
  }

  const merge = () =>
    task.run(
      (signal, report) => {
        if (!first) throw new Error('there is nothing to merge')
        task.say('正在按列表顺序合并视频…', 'plain')
        const inputs = { file: first.file, additional: additional.map(({ file }) => file) }
        const request = { ...inputs, operation: 'mergeVideo', outputFormat: 'mp4' } as const
        return whyBehind(AudioMediaService.process(request, { signal, report }))
      },
      { done: '视频合并完成，可以导出 MP4', failed: '合并失败：' },
    )

  const save = ({ bytes, mimeType }: MediaProcessResult) =>
    first && saved.save(bytes, nameFor(first.file.name, '合并', 'mp4'), mimeType)

  const [label, icon, onPrimary] = !first
    ? (['选择视频', VideoFileRounded, choose] as const)
    : result
      ? (['导出合并视频', DownloadRounded, () => save(result)] as const)
      : ([`开始合并（${files.length} 个视频）`, PlaylistAddRounded, merge] as const)
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      primaryEnabled={!busy && files.length !== 1}
      secondaryLabel={task.busy ? '停止' : undefined}
      onSecondary={task.halt}
    >
      {first ? (
        <ToolSectionPanel title="已选择的视频（按顺序合并）" icon={VideoLibraryRounded}>
          <SortableList items={files} nameOf={({ file }) => file.name} onChange={change} disabled={busy}>
            {(clip, index) => (
              <FileRow
                name={`${index + 1}. ${clip.file.name}`}
                facts={[durationText(clip.durationSeconds), sizeText(clip.file.size), brokenOffText(clip) ?? []].flat()}
                thumbnail={clip.thumbnail}
              />
            )}
          </SortableList>
          <Button variant="soft" startIcon={<PlaylistAddRounded />} disabled={busy} onClick={choose}>
            添加更多视频
          </Button>
        </ToolSectionPanel>
      ) : (
        <PickClip label="请至少选择两个视频" busy={busy} onPick={choose} />
      )}
      {size && result && (
        <ToolSectionPanel title="合并结果" subtitle={sizeText(result.bytes.size)} data-result>
          <VideoPlayer file={result.bytes} label="合并后的视频" shape={size.width / size.height} />
        </ToolSectionPanel>
      )}
      <NotePanel text="视频将在可用媒体运行时中处理，临时文件在导出响应结束后立即删除。不同尺寸或帧率的视频会重新编码以保持可播放。" />
    </ToolPageChrome>
  )
}

async function openClip(picked: File, signal: AbortSignal) {
  const file = await openedClip(picked, signal)
  const { metadata, frames } = await VideoFrameService.capture(file, [0], { signal, width: 160 })
  return { ...metadata, file, thumbnail: frames[0] && (await createImageBitmap(frames[0].bytes)) }
}
