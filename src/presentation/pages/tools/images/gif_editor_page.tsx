import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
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
import { SortableList } from '@/presentation/widgets/fields/sortable_list'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './gif_editor_page.module.css'
import { GifPlayer } from './gif_player'
import { delayText, type ListedFrame, plainFrame, useGif } from './use_gif'

export function GifEditorPage({ tool }: ToolPageProps) {
  const task = useToolTask<MadeFile>()
  const file = useResultFile(task)
  const { gif, opening, pick } = useGif(task)
  const [frames, setFrames] = useState<readonly ListedFrame[]>([])
  const [chosen, setChosen] = useState<ReadonlySet<number>>(new Set())
  const busy = task.busy || opening
  useLongWork(task, file)
  const affected = chosen.size > 0 ? frames.filter(({ id }) => chosen.has(id)) : frames

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    file.dismiss()
    setFrames(opened.frames)
    setChosen(new Set())
  }

  const change = (changed: readonly ListedFrame[]) => {
    if (changed.length === 0) return task.say('至少保留 1 帧', 'error')
    setFrames(changed)
  }

  const toggle = (id: number) => {
    const next = new Set(chosen)
    if (!next.delete(id)) next.add(id)
    setChosen(next)
  }

  const setDelay = (delay: number) =>
    setFrames(frames.map((frame) => (affected.includes(frame) ? { ...frame, delay } : frame)))

  const save = async () => {
    const made = await task.run((signal, report) => {
      if (frames.length === 0) throw new FormatError('至少保留 1 帧')
      return pictureService.run('saveGif', [frames.map(plainFrame), gif?.loop, report], signal)
    })
    if (made && gif) await file.save(made.bytes, nameFor(gif.file.name, '编辑', 'gif'), made.mimeType)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : gif ? '保存图片' : '选择图片'}
      primaryIcon={gif ? SaveAltRounded : FolderOpenRounded}
      onPrimary={gif ? save : choose}
      secondaryLabel={gif && '更换图片'}
      onSecondary={busy ? undefined : choose}
    >
      {!gif && <PickPicture busy={busy} onPick={choose} label="点击选择 GIF 动图" hint="删减、重排和变速 · 本地处理" />}
      {gif && frames.length > 0 && (
        <>
          <ToolSectionPanel
            title="动图预览"
            subtitle={`${frames[0]?.width} × ${frames[0]?.height} · ${frames.length} 帧`}
          >
            <GifPlayer frames={frames} />
            <ToolSlider
              label={chosen.size > 0 ? `已选 ${chosen.size} 帧的停留时间` : '每帧停留时间'}
              min={2}
              max={1000}
              value={Math.max(2, affected[0]?.delay ?? 2)}
              valueText={delayText(affected[0]?.delay ?? 2)}
              onChange={setDelay}
            />
          </ToolSectionPanel>
          <ToolSectionPanel
            title="画面"
            subtitle="拖动左侧手柄可调整顺序，点按选中后可单独变速"
            trailing={
              <Button startIcon={<SwapVertRounded />} onClick={() => setFrames(frames.toReversed())}>
                倒序
              </Button>
            }
          >
            <SortableList items={frames} nameOf={({ id }) => `第 ${id} 帧`} onChange={change} disabled={busy}>
              {({ id, delay, thumbnail }) => (
                <label className={styles.frame} data-chosen={chosen.has(id)}>
                  <input type="checkbox" checked={chosen.has(id)} onChange={() => toggle(id)} />
                  <Thumbnail picture={thumbnail} className={styles.thumbnail} />第 {id} 帧 · {delayText(delay)}
                </label>
              )}
            </SortableList>
          </ToolSectionPanel>
        </>
      )}
    </ToolPageChrome>
  )
}
