import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import { useState } from 'react'
import { FormatError } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import type { MadeFile } from '@/platform/images/write_picture'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Thumbnail } from '@/presentation/widgets/basics/thumbnail'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './gif_split_page.module.css'
import { delayText, type ListedFrame, plainFrame, useGif } from './use_gif'

export function GifSplitPage({ tool }: ToolPageProps) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const { gif, opening, pick } = useGif(task)
  const [left, setLeft] = useState<readonly ListedFrame[]>([])
  const busy = task.busy || opening
  useLongWork(task, file)
  const chosen = gif?.frames.filter((frame) => !left.includes(frame)) ?? []

  const choose = async () => {
    if (!(await pick())) return
    task.clear()
    file.dismiss()
    setLeft([])
  }

  const toggle = (frame: ListedFrame) =>
    setLeft(left.includes(frame) ? left.filter((other) => other !== frame) : [...left, frame])

  const save = async () => {
    const made = await task.run((signal, report) => {
      if (chosen.length === 0) throw new FormatError('请至少选择 1 帧')
      const numbers = chosen.map(({ id }) => id)
      return pictureService.run('saveFrames', [chosen.map(plainFrame), numbers, report], signal)
    })
    if (!made || !gif) return
    const done = chosen.length > 1 ? '逐帧' : `第${chosen[0]?.id}帧`
    await file.save(made.bytes, nameFor(gif.file.name, done, made.extension), made.mimeType)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : !gif ? '选择图片' : chosen.length === 1 ? '保存图片' : '打包图片'}
      primaryIcon={gif ? SaveAltRounded : FolderOpenRounded}
      onPrimary={gif ? save : choose}
      secondaryLabel={gif && '更换图片'}
      onSecondary={busy ? undefined : choose}
    >
      {!gif && <PickPicture busy={busy} onPick={choose} label="点击选择 GIF 动图" hint="拆成一张张图片 · 本地处理" />}
      {gif && (
        <ToolSectionPanel
          title={`共 ${gif.frames.length} 帧`}
          subtitle={`已选 ${chosen.length} 帧，点按可取消或重新选择`}
          trailing={
            <Button onClick={() => setLeft(left.length > 0 ? [] : gif.frames)}>
              {left.length > 0 ? '全选' : '全不选'}
            </Button>
          }
        >
          <ul className={styles.frames}>
            {gif.frames.map((frame) => (
              <li key={frame.id}>
                <label className={styles.frame} data-chosen={!left.includes(frame)}>
                  <input type="checkbox" checked={!left.includes(frame)} onChange={() => toggle(frame)} />
                  <Thumbnail picture={frame.thumbnail} className={styles.thumbnail} />
                  {frame.id} · {delayText(frame.delay)}
                </label>
              </li>
            ))}
          </ul>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
