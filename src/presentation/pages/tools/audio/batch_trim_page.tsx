/*
 * Takes the same seconds off the ends of up to twenty sounds and exports the results as one ZIP.
 * The outcomes run parallel to the files: the work adds one for each file in order, and both the
 * export and the list match them by index. New files or new settings therefore have to clear the
 * task. A file that fails is noted with its reason and the rest go on, while a halt ends the whole
 * run.
 */
import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import ContentCutRounded from '@mui/icons-material/ContentCutRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ErrorRounded from '@mui/icons-material/ErrorRounded'
import { type ReactNode, useState } from 'react'
import { shortDurationText } from '@/core/duration_text'
import { FormatError, failureSentence } from '@/core/errors'
import { nameFor } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import type { MediaRun } from '@/domain/services/media/media_model'
import { audioFiles, byName } from '@/platform/files/import_filters'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { audioService } from '@/platform/workers/audio/audio_worker'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useResultFile } from '@/presentation/models/use_result_file'
import { nothing, useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickFile } from '@/presentation/widgets/fields/pick_file'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolSpacedResultList } from '@/presentation/widgets/results/tool_spaced_result_list'
import type { MadeSound } from './audio_tool'
import { trimSound } from './edit_sound'
import { openSound } from './use_sound'

/** What became of one file. */
type Outcome = { readonly made: MadeSound } | { readonly failure: string }

interface Ends {
  /** Seconds taken from the start and from the end. */
  readonly head: number
  readonly tail: number
}

/**
 * Read both ways: a chosen name sets the ends, and the ends are searched here for the name to
 * show. Each pair should therefore occur once. 自定义 also stands for ends that match no entry, yet
 * choosing it sets both to 0.
 */
const presets: Readonly<Record<string, Ends>> = {
  自定义: { head: 0, tail: 0 },
  '去头尾 3 秒': { head: 3, tail: 3 },
  '去头尾 5 秒': { head: 5, tail: 5 },
  '去头尾 10 秒': { head: 10, tail: 10 },
  '仅去头 3 秒': { head: 3, tail: 0 },
  '仅去尾 3 秒': { head: 0, tail: 3 },
}
/**
 * The choice wants a label for each value; here the name is both.
 */
const presetNames = Object.fromEntries(Object.keys(presets).map((name) => [name, name]))
/**
 * The hint under the pick button repeats this number by hand and has to change with it.
 */
const mostFiles = 20

/** Takes the same seconds from the ends of many sounds. */
export function BatchTrimPage({ tool, children }: ToolPageProps & { children: ReactNode }) {
  const task = useToolTask<readonly Outcome[]>()
  const saved = useResultFile(task)
  const [files, setFiles] = useState<readonly File[]>([])
  // Equal to the three-second preset, which is therefore shown as chosen at first.
  const [ends, setEnds] = useState<Ends>({ head: 3, tail: 3 })
  const { busy, result: outcomes } = task
  // One success is enough to offer the export. If every file failed, the main button keeps
  // offering the work.
  const made = outcomes?.some((outcome) => 'made' in outcome)
  useLongWork(task, saved)

  const choose = async () => {
    try {
      // An empty choice returns before anything is cleared, so the earlier files and results stay.
      const chosen = await ResultFileImporter.pickFiles(audioFiles, { mayBeEmpty: true })
      if (chosen.length === 0) return
      if (chosen.length > mostFiles) throw new FormatError(`单次最多处理 ${mostFiles} 个音频文件`)
      // The checks stand above this line, so too many files leave the old queue untouched as well.
      // From here the old outcomes have to go, or they would be shown beside the new files by
      // index.
      task.clear()
      saved.dismiss()
      setFiles(chosen)
      task.say(`已选择 ${chosen.length} 个音频文件`)
    } catch (error) {
      task.fail(error)
    }
  }

  const work = () =>
    task.run(
      async (signal, report) => {
        const outcomes: Outcome[] = []
        // One file at a time, so that the outcomes keep the order of the files and the progress
        // moves forward.
        for (const [index, file] of files.entries()) {
          task.say(`正在处理 ${index + 1}/${files.length} · ${file.name}`, 'plain')
          // Turns the progress of one file into that of the batch: halfway through the third of
          // four files gives (2 + 0.5) / 4 = 0.625.
          const tell = (done: number) => report((index + done) / files.length)
          outcomes.push(await trimEnds(file, ends, { signal, report: tell }))
          // A file that failed may have stopped partway; this fills its share before the next one
          // begins.
          tell(1)
        }
        return outcomes
      },
      {
        done(outcomes) {
          // Failures arrive as values and not as errors, so they are counted here: five files with
          // two failures read 成功 3，失败 2. If all failed, the text goes through `nothing` instead of
          // being returned as it is.
          const failures = outcomes.filter((outcome) => 'failure' in outcome).length
          const text = `批量处理完成 · 成功 ${outcomes.length - failures}，失败 ${failures}`
          return failures === outcomes.length ? nothing(text) : text
        },
      },
    )

  const save = async () => {
    // Going through all files keeps each index in step with its outcome; dropping the failed ones
    // beforehand would give later sounds the wrong names.
    const sounds = files.flatMap((file, index) => {
      const outcome = outcomes?.[index]
      return outcome && 'made' in outcome
        ? [{ name: nameFor(file.name, 'trimmed', 'wav'), bytes: outcome.made.bytes }]
        : []
    })
    try {
      // The worker builds the archive. Its name comes from the first file of the queue, even if
      // that one failed.
      const archive = await audioService.run('archiveSounds', [sounds])
      await saved.save(archive, nameFor(files[0]?.name ?? '', '批量去头尾', 'zip'), 'application/zip')
    } catch (error) {
      task.fail(error, '导出失败：')
    }
  }

  // Finished outcomes were made with the old ends, so any change drops them and the main button
  // returns to the work.
  const change = (changed: Partial<Ends>) => {
    setEnds({ ...ends, ...changed })
    task.clear()
    saved.dismiss()
  }
  const slider = (label: string, name: keyof Ends) => (
    <ToolSlider
      label={label}
      value={ends[name]}
      min={0}
      max={30}
      valueText={`${ends[name]} 秒`}
      onChange={(seconds) => change({ [name]: seconds })}
    />
  )
  // A head of 4 with a tail of 3 matches no entry; this is then undefined and the choice falls
  // back to 自定义.
  const preset = Object.keys(presets).find(
    (name) => presets[name]?.head === ends.head && presets[name]?.tail === ends.tail,
  )

  const [label, icon, onPrimary] =
    files.length === 0
      ? (['选择多个音频', AudioFileRounded, choose] as const)
      : made
        ? (['导出 ZIP', DownloadRounded, save] as const)
        : ([`处理 ${files.length} 个文件`, ContentCutRounded, work] as const)
  // The settings and the switch above them are inert during the work, because a change there would
  // clear the task while it runs.
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={saved}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={busy ? '停止' : files.length > 0 ? '重新选择' : undefined}
      onSecondary={busy ? task.halt : choose}
    >
      <div inert={busy}>{children}</div>
      <div inert={busy}>
        <ToolSectionPanel
          title="统一去头尾设置"
          subtitle="支持 WAV、MP3、M4A、AAC 等本机可读音频；输出统一为 16-bit PCM WAV"
        >
          <SegmentedChoice
            label="常用设置"
            options={presetNames}
            value={preset ?? '自定义'}
            onChange={(name) => change(presets[name] ?? {})}
            chips
          />
          {slider('去除开头', 'head')}
          {slider('去除结尾', 'tail')}
        </ToolSectionPanel>
      </div>
      <ToolSectionPanel
        title="文件队列"
        subtitle={files.length === 0 ? '尚未选择文件' : `${files.length} 个文件，处理结果逐项展示`}
      >
        {files.length === 0 ? (
          <PickFile
            icon={AudioFileRounded}
            label="点击选择多个音频"
            hint="单次最多 20 个"
            busy={busy}
            onPick={choose}
          />
        ) : (
          <ToolSpacedResultList>
            {files.map((file, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the queue is only replaced as a whole
              <QueuedFile key={index} file={file} outcome={outcomes?.[index]} />
            ))}
          </ToolSpacedResultList>
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** A failure is the file's own: the others go on. */
async function trimEnds(file: File, { head, tail }: Ends, run: MediaRun & { signal: AbortSignal }): Promise<Outcome> {
  // Opening and measuring stand inside the try as well, so an unreadable file becomes an outcome
  // and does not end the batch.
  try {
    const sound = await openSound(byName(audioFiles)(file), run.signal)
    const { durationSeconds } = sound
    // An exact match is refused too, as nothing would be left: 3 + 3 from a sound of 6 seconds
    // fails, while one of 6.5 seconds keeps the stretch from 3 to 3.5.
    if (head + tail >= durationSeconds)
      throw new FormatError(`音频仅 ${shortDurationText(durationSeconds)}，不足以去除设定首尾`)
    // trimSound is given the place where the kept part ends, not the length to remove, hence the
    // subtraction.
    return { made: await trimSound(sound, head, durationSeconds - tail, run) }
  } catch (error) {
    // Has to come before the failure is returned. Otherwise a halt would be noted as this file's
    // failure and the loop would go on to the next one.
    run.signal.throwIfAborted()
    return { failure: failureSentence(error) }
  }
}

/**
 * The list of outcomes is handed over as a whole when the run ends, so during the work the rows
 * still show their files as waiting.
 */
function QueuedFile({ file, outcome }: { file: File; outcome: Outcome | undefined }) {
  if (!outcome)
    return <FileRow name={file.name} icon={AudioFileRounded} facts={[byteSizeText(file.size), '等待处理']} />
  if ('failure' in outcome) return <FileRow name={file.name} icon={ErrorRounded} facts={[outcome.failure]} />
  // Size and length are those of the trimmed sound, not of the file that was picked.
  const { bytes, durationSeconds = 0 } = outcome.made
  const facts = [byteSizeText(bytes.size), shortDurationText(durationSeconds)]
  return <FileRow name={file.name} icon={CheckCircleRounded} facts={facts} />
}
