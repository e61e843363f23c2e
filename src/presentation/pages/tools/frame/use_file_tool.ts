import DownloadRounded from '@mui/icons-material/DownloadRounded'
import { nameFor } from '@/core/file_names'
import type { MediaProcessResult } from '@/domain/services/media/media_model'
import { type Form, useForm } from '@/presentation/models/form'
import { useLongWork } from '@/presentation/models/use_long_work'
import type { OpenedFile } from '@/presentation/models/use_opened_file'
import { useResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { FileTool } from './file_tool'

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings and results of its own
type AnyFileTool<Opened> = FileTool<any, Opened, any, any> & { readonly action?: unknown }

/**
 * A file is chosen, worked on and its result saved. A result belongs to the file and settings it was made with: when these
 * change it goes, and so does what was said of it.
 */
export function useFileTool<Opened extends { readonly file: File }>(
  row: AnyFileTool<Opened>,
  task: ToolTask<object>,
  { opened, opening, pick }: OpenedFile<Opened>,
  sourceOf: (opened: Opened) => object,
) {
  const saved = useResultFile(task)
  const form = useForm(row.fields)
  const busy = task.busy || opening
  // What began by itself is read on the page.
  useLongWork(task, row.action ? saved : undefined)
  /** The card of a saved file would offer to share what was made before. */
  const drop = () => {
    task.clear()
    saved.dismiss()
  }
  const givenFor = (opened: Opened) => ({ ...form.read(), ...sourceOf(opened) })

  /** Gives the opened file. */
  const choose = async (): Promise<Opened | undefined> => {
    const next = await pick()
    if (!next) return undefined
    saved.dismiss()
    form.fill(row.start?.(next) ?? {})
    if (row.ready) task.say(row.ready(next))
    return next
  }

  const work = async (source = opened) => {
    if (!source) return
    drop()
    await task.run(
      (signal, report) => {
        const say = (text: string) => signal.aborted || task.say(text, 'plain')
        const show = (result: object) => signal.aborted || task.renew(result)
        if (row.working) say(row.working)
        return row.operate(givenFor(source), { signal, report, say, show })
      },
      { done: (result) => row.done(result, givenFor(source)), failed: row.failed },
    )
  }

  const save = async () => {
    const { result } = task
    if (!opened || !result || !row.save) return
    const { suffix, said, file } = row.save
    const given = givenFor(opened)
    const done = typeof suffix === 'function' ? suffix(result, given) : suffix
    const made = file ? await file(result, given) : (result as MediaProcessResult)
    await saved.save(made.bytes, nameFor(opened.file.name, done, made.extension), made.mimeType, said)
  }

  const { label, icon = DownloadRounded } = row.save ?? {}
  /** What the main button does once there is a result to save. */
  const saving =
    task.result && label && ([typeof label === 'function' ? label(task.result) : label, icon, save] as const)

  const settings: Form = {
    ...form,
    set(name, value) {
      const shown = { ...form.shown, [name]: value }
      settings.fill({ [name]: value, ...(opened && row.follow?.(name, shown, opened)) })
    },
    fill(values) {
      form.fill(values)
      drop()
    },
  }

  return { saved, form, settings, busy, choose, work, saving }
}
