import AudioFileRounded from '@mui/icons-material/AudioFileRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import OutputRounded from '@mui/icons-material/OutputRounded'
import type { ReactNode } from 'react'
import { durationText } from '@/core/duration_text'
import { baseName } from '@/core/file_names'
import { byteSizeText } from '@/core/number_text'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { audioFiles } from '@/platform/files/import_filters'
import { type Field, type Form, useForm } from '@/presentation/models/form'
import { useAwakeScreen } from '@/presentation/models/use_awake_screen'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { MediaUploadPlaceholder } from '@/presentation/widgets/fields/media_upload_placeholder'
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
  const task = useToolTask<object>()
  const file = useResultFile(task)
  const form = useForm(row.fields)
  const { sound, opening, pick } = useSound(task, row.accepts ?? audioFiles, row.refusal)
  const { result } = task
  const busy = task.busy || opening
  useAwakeScreen(busy)

  const work = async (sound: PickedSound) => {
    task.clear()
    await task.run(
      (signal, report) => {
        task.say(row.working, 'plain')
        return row.operate({ ...form.read(), sound }, { signal, report })
      },
      { done: (result) => row.done(result, { ...form.read(), sound }), failed: row.failed },
    )
  }

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    file.dismiss()
    form.fill(row.start?.(opened) ?? {})
    if (row.ready) task.say(row.ready(opened))
    if (!row.action) await work(opened)
  }

  const save = async () => {
    if (!sound || !result || !row.save) return
    const { suffix } = row.save
    const given = { ...form.read(), sound }
    const ending = typeof suffix === 'function' ? suffix(result, given) : suffix
    const made = row.save.file ? await row.save.file(result, given) : (result as MediaProcessResult)
    await file.save(made.bytes, `${baseName(sound.file.name)}${ending}.${made.extension}`, made.mimeType)
  }

  const settings: Form = row.action
    ? {
        ...form,
        set(name, value) {
          form.set(name, value)
          task.clear()
        },
        fill(values) {
          form.fill(values)
          task.clear()
        },
      }
    : form

  const [workLabel = '', workIcon = AudioFileRounded] = row.action ?? []
  const [label, icon, onPrimary] =
    !sound || (!result && !row.action)
      ? ['选择音频', AudioFileRounded, choose]
      : result && row.save
        ? [typeof row.save.label === 'function' ? row.save.label(result) : row.save.label, DownloadRounded, save]
        : [result ? '重新处理' : workLabel, workIcon, () => work(sound)]
  const View = row.view
  const Result: NonNullable<AnyAudioTool['result']> = row.result ?? SoundResult
  const hasSettings = row.action && Object.values<Field>(row.fields).some(({ control }) => control.kind !== 'hidden')
  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={busy ? '处理中' : label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={task.busy ? '停止' : sound && (result || row.action) && '更换音频'}
      onSecondary={task.busy ? task.halt : opening ? undefined : choose}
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
          <button type="button" className={styles.pick} disabled={busy} onClick={choose}>
            <MediaUploadPlaceholder kind="audio" compact />
          </button>
        )}
      </ToolSectionPanel>
      {sound && result ? (
        <Result result={result} sound={sound} form={settings} say={task.say} save={busy ? undefined : file.save} />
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

export function SoundResult({ result }: Pick<SoundResultProps<MadeSound>, 'result'>) {
  const { bytes, durationSeconds, peak } = result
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
