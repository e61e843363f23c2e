/*
 * Draws the page of any tool that works on one sound, from a row of texts, fields and functions.
 * useSound opens the picked file, useToolTask holds the work and its result, and useFileTool ties
 * both to the row's fields and to saving. Which of sound and result exist decides whether the main
 * button picks, works or saves. A row without an action starts its work straight after the
 * picking, and its settings go to the result view instead of standing above it.
 */
import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import OutputRounded from '@mui/icons-material/OutputRounded'
import type { ReactNode } from 'react'
import { durationText } from '@/core/duration_text'
import { byteSizeText } from '@/core/number_text'
import type { Field } from '@/presentation/models/form'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useFileTool } from '@/presentation/pages/tools/frame/use_file_tool'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { MediaUploadPlaceholder } from '@/presentation/widgets/fields/media_upload_placeholder'
import { PickArea } from '@/presentation/widgets/fields/pick_area'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { SoundPlayer } from '@/presentation/widgets/surfaces/sound_player'
import type { AnyAudioTool, MadeSound, SoundResultProps } from './audio_tool'
import styles from './audio_tool_page.module.css'
import { type PickedSound, useSound } from './use_sound'

interface AudioToolPageProps extends ToolPageProps {
  row: AnyAudioTool
  /** Stands above all else. */
  children?: ReactNode
}

/** Pick a sound, set what shall become of it, make it, hear it, save it. */
export function AudioToolPage({ tool, row, children }: AudioToolPageProps) {
  // The kind of result differs from row to row, so the task knows it only as an object and the
  // row's result view gives it a shape.
  const task = useToolTask<object>()
  const opened = useSound(task, row.refusal)
  const { opened: sound } = opened
  const { saved, form, settings, busy, work, saving, ...file } = useFileTool(row, task, opened, (sound) => ({ sound }))
  const { result } = task

  // The new sound is handed to work directly, because the `sound` of this render is still the one
  // from before the picking. If the picking brings no sound, nothing starts.
  const choose = async () => {
    const sound = await file.choose()
    if (sound && !row.action) await work(sound)
  }

  const [first, other] = row.choosing ?? ['选择音频', '更换音频']
  // The empty label never reaches the button: without an action the page offers picking until
  // there is a result, and after that a fixed label.
  const [workLabel = '', workIcon = AudioFileRounded] = row.action ?? []
  // A row without an action that has a sound but no result, as after a failed run, goes back to
  // picking. Otherwise `saving` comes first when it is set, and only then the work.
  const [label, icon, onPrimary] =
    !sound || (!result && !row.action)
      ? ([first, AudioFileRounded, choose] as const)
      : saving || ([result ? '重新处理' : workLabel, workIcon, () => work()] as const)
  const View = row.view
  // The player panel that steps in here reads the result as a MadeSound, so a row that yields
  // something else needs a view of its own.
  const Result: NonNullable<AnyAudioTool['result']> = row.result ?? SoundResult
  // A row whose fields are all hidden gets no field list, though its view may still set them.
  const hasSettings = row.action && Object.values<Field>(row.fields).some(({ control }) => control.kind !== 'hidden')
  // The page can be busy without a running task; the second button then has no handler, as there
  // is nothing to halt. For a row without an action the hint shows only until a sound is picked.
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={task.busy ? '停止' : sound && (result || row.action) && other}
      onSecondary={task.busy ? task.halt : busy ? undefined : choose}
    >
      {children && <div inert={busy}>{children}</div>}
      <ToolSectionPanel title={row.title} icon={row.icon} subtitle={sound ? describeSound(sound) : row.about}>
        {sound ? (
          <>
            <SoundPlayer file={sound.file} label="原音频" />
            {(View || hasSettings) && (
              <div className={styles.settings} inert={busy}>
                {View && <View sound={sound} form={settings} />}
                {hasSettings && <ToolFields form={settings} panelTitle={row.title} />}
              </div>
            )}
          </>
        ) : (
          <PickArea busy={busy} onPick={choose}>
            <MediaUploadPlaceholder kind="audio" label={`点击${first}`} />
          </PickArea>
        )}
      </ToolSectionPanel>
      {sound && result ? (
        <Result
          result={result}
          sound={sound}
          form={row.action ? settings : form}
          say={task.say}
          save={busy ? undefined : saved.save}
        />
      ) : (
        row.hint &&
        (row.action || !sound) && (
          <ToolSectionPanel title="输出状态" icon={OutputRounded}>
            <p>{typeof row.hint === 'function' ? row.hint(form.shown) : row.hint}</p>
          </ToolSectionPanel>
        )
      )}
      {row.caution && <NotePanel text={row.caution} />}
    </ToolPageChrome>
  )
}

function describeSound({ file, durationSeconds }: PickedSound): string {
  return [file.name, durationText(durationSeconds), byteSizeText(file.size)].join(' · ')
}

/**
 * Takes the result alone, because the merge page uses it too and has no single sound or form to
 * give.
 */
export function SoundResult({ result }: Pick<SoundResultProps<MadeSound>, 'result'>) {
  const { bytes, durationSeconds, peak } = result
  // Length and peak may be missing; their entries are then false and are filtered out before
  // joining. Comparing with undefined keeps a peak of 0, shown as 0.0%, while 0.873 becomes 87.3%.
  const facts = [
    durationSeconds !== undefined && durationText(durationSeconds),
    byteSizeText(bytes.size),
    peak !== undefined && `峰值 ${(peak * 100).toFixed(1)}%`,
  ]
  return (
    <ToolSectionPanel title="输出状态" icon={OutputRounded} subtitle={facts.filter(Boolean).join(' · ')} data-result>
      <SoundPlayer file={bytes} label="处理后的音频" />
    </ToolSectionPanel>
  )
}
