/*
 * Joins several sounds, in the order of a queue, into one WAV. useSoundQueue holds the files,
 * useToolTask runs the merge and keeps its result, and useResultFile saves it. The main button
 * merges while there is no result and exports once there is one, so a changed queue has to clear
 * the old result before it can be merged again.
 */
import AddRounded from '@mui/icons-material/AddRounded'
import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import MergeRounded from '@mui/icons-material/MergeRounded'
import QueueMusicRounded from '@mui/icons-material/QueueMusicRounded'
import { durationText } from '@/core/duration_text'
import { nameFor } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickFile } from '@/presentation/widgets/fields/pick_file'
import { SortableList } from '@/presentation/widgets/fields/sortable_list'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import type { MadeSound } from './audio_tool'
import { SoundResult } from './audio_tool_page'
import { mergeSounds } from './edit_sound'
import { useSoundQueue } from './use_sound_queue'

/** Puts sounds one behind the other. */
export function AudioMergePage({ tool }: ToolPageProps) {
  const task = useToolTask<MadeSound>()
  const saved = useResultFile(task)
  // The callback throws away what was made from an earlier queue: first the task's result, then
  // what `saved` still shows of it.
  const { queue, opening, add, change } = useSoundQueue(task, () => {
    task.clear()
    saved.dismiss()
  })
  const { result } = task
  // Opening files counts as busy too, so that merging and sorting rest while sounds are still
  // being added.
  const busy = task.busy || opening
  useLongWork(task, saved)

  // The task supplies the signal that halts mergeSounds and the function that reports its
  // progress. A result may come without a length, hence the 0 in `done`.
  const merge = () =>
    task.run(
      (signal, report) => {
        task.say('正在统一采样参数并拼接', 'plain')
        return mergeSounds(queue, { signal, report })
      },
      { done: ({ durationSeconds = 0 }) => `拼接完成 · ${durationText(durationSeconds)}` },
    )

  // `as const` keeps each choice a tuple, so label, icon and handler keep their own types when
  // taken apart. The exported file is named after the first sound in the queue.
  const action = result
    ? ([
        '导出 WAV',
        DownloadRounded,
        () => saved.save(result.bytes, nameFor(queue[0]?.file.name ?? '', '拼接', 'wav'), result.mimeType),
      ] as const)
    : (['拼接音频', MergeRounded, merge] as const)
  const [label, icon, onPrimary] = action
  // Sounds of 65 and 30 seconds give 95. An empty queue gives 0, which the panel leaves out.
  const seconds = queue.reduce((sum, { durationSeconds }) => sum + durationSeconds, 0)

  // Fewer than two sounds leave nothing to join, so the main button is off. The second button
  // halts a running task and otherwise adds files. While files are being opened it has no handler,
  // since there is no merge to halt.
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={task.busy ? '拼接中' : label}
      primaryIcon={icon}
      primaryEnabled={!busy && queue.length >= 2}
      onPrimary={onPrimary}
      secondaryLabel={task.busy ? '停止' : '添加文件'}
      onSecondary={task.busy ? task.halt : opening ? undefined : add}
    >
      <ToolSectionPanel
        title="拼接队列"
        icon={QueueMusicRounded}
        subtitle="按队列顺序合并，自动转换为首个文件的采样率与声道"
        trailing={queue.length > 0 && `${queue.length} 个 · ${durationText(seconds)}`}
      >
        {queue.length === 0 ? (
          <PickFile
            icon={AddRounded}
            label="添加至少 2 个音频文件"
            hint="可一次选择多个，添加后拖动排序"
            busy={busy}
            onPick={add}
          />
        ) : (
          <SortableList items={queue} nameOf={({ file }) => file.name} onChange={change} disabled={busy}>
            {({ file, durationSeconds }, index) => (
              <FileRow
                name={`${index + 1}. ${file.name}`}
                icon={AudioFileRounded}
                facts={[durationText(durationSeconds), byteSizeText(file.size)]}
              />
            )}
          </SortableList>
        )}
      </ToolSectionPanel>
      {result ? (
        <SoundResult result={result} />
      ) : (
        <ToolSectionPanel title="输出" icon={EqualizerRounded}>
          <p>拼接结果将导出为 16-bit PCM WAV</p>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
