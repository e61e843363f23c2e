import DownloadRounded from '@mui/icons-material/DownloadRounded'
import PermMediaRounded from '@mui/icons-material/PermMediaRounded'
import VideoFileRounded from '@mui/icons-material/VideoFileRounded'
import { baseName } from '@/core/file_names'
import { formatsText, mediaCapabilities } from '@/domain/services/media/media_model'
import * as VideoMetadataTools from '@/domain/services/video/video_metadata_tools'
import { brokenOffText, durationText } from '@/domain/services/video/video_texts'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { VideoPlayer } from '@/presentation/widgets/surfaces/video_player'
import { PickClip } from './pick_clip'
import { type Clip, useClip } from './use_clip'

const wanted = {
  reading: '正在读取视频容器与画面参数',
  pictures: [0],
  withoutCore: true,
  failed: '视频处理失败：',
}

/** Tells what a clip is made of, also as a file for other programs. */
export function VideoInfoPage({ tool }: ToolPageProps) {
  const task = useToolTask<never>()
  const file = useResultFile(task)
  const copy = useCopy(task, '视频报告已复制')
  const { opened: clip, opening, pick } = useClip(task, wanted)

  const choose = async () => {
    const picked = await pick()
    if (!picked) return
    file.dismiss()
    task.say(brokenOffText(picked) ?? '视频信息读取完成')
  }

  const report = ({ file, ...metadata }: Clip) => VideoMetadataTools.report(metadata, file.name)
  const save = (clip: Clip) => file.save(report(clip), `${baseName(clip.file.name)}-info.json`, 'application/json')

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy: opening }}
      resultFile={file}
      primaryLabel={opening ? '读取中' : clip ? '导出报告' : '选择视频'}
      primaryIcon={clip ? DownloadRounded : VideoFileRounded}
      onPrimary={clip ? () => save(clip) : choose}
      secondaryLabel={clip && '更换文件'}
      onSecondary={opening ? undefined : choose}
    >
      <ToolSectionPanel
        title="视频文件"
        icon={VideoFileRounded}
        subtitle={clip?.file.name ?? `本机支持 ${formatsText(mediaCapabilities.videoInputFormats)}`}
      >
        {clip ? (
          <VideoPlayer
            file={clip.file}
            label="视频"
            tallest="24vh"
            shape={clip.width / clip.height}
            still={clip.frames[0]?.bytes}
          />
        ) : (
          <PickClip busy={opening} onPick={choose} />
        )}
      </ToolSectionPanel>
      <ToolSectionPanel
        title="视频参数"
        icon={PermMediaRounded}
        trailing={clip && <CopyButton label="复制 JSON 报告" onCopy={() => copy(report(clip))} />}
      >
        {clip ? <FactList facts={factsOf(clip)} /> : <EmptyResult text="选择视频后显示时长与画面参数" />}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function factsOf({ format, durationSeconds, width, height, codec, byteLength }: Clip) {
  return [
    ['格式', format],
    ['时长', durationText(durationSeconds)],
    ['分辨率', `${width} × ${height}`],
    ['宽高比', (width / height).toFixed(3)],
    ['解码', codec ?? '容器解析'],
    ['大小', `${(byteLength / 1024 ** 2).toFixed(2)} MB`],
  ] as const
}
