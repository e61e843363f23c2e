import FileOpenRounded from '@mui/icons-material/FileOpenRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import type { LongText } from '@/core/long_text'
import { allFiles, byName, type ResultFileImportFilter } from '@/platform/files/import_filters'
import { type Fields, type Form, type Shown, useForm, type Values } from '@/presentation/models/form'
import { keptText, leftText } from '@/presentation/models/tab_memory'
import { TextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import { type Notice, nothing, type ToolTask, useToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import type { FileKind } from './file_kinds'
import { type ResultLook, TextFormFrame, type TextLook } from './text_form_frame'

/** One of the texts that a tool works on. Until there is one, the main button rests. */
export interface TextSource extends TextLook {
  /** Said when it is empty; the main button then never rests. */
  readonly missing?: string
  /** The tool also works without it. */
  readonly optional?: boolean
  /** White space alone is no text. */
  readonly needsWords?: boolean
  /** The example that stands there when the page opens. */
  readonly start?: string
  /** Each edit takes the last result away. */
  readonly dropsResult?: true
}

type Texts<T extends string = string> = Readonly<Record<T, TextSource>>

/** A result of more than the text that the page shows. */
export interface TextResult {
  readonly text: string
  /** What the export writes instead. */
  readonly file?: string | Uint8Array<ArrayBuffer>
  /** What kind of file this run made, where that depends on its settings. */
  readonly kind?: FileKind
  /** What copying takes instead: of a sentence with a code, the code. */
  readonly copy?: string
  /** For results that follow the clock: when it is out of date, in milliseconds since 1970, and what comes next. */
  readonly renewal?: { readonly at: number; readonly make: () => TextResult }
  /** Said instead of `done`. */
  readonly notice?: string | Notice
  /** Stands below the result. */
  readonly note?: string
}

/** Either the thing itself, or what it is for the settings as they are. */
type By<F extends Fields, Thing> = Thing | ((settings: Shown<F>) => Thing)

/** A tool that makes a text of texts and settings: what its page says, and what it does. */
// biome-ignore lint/complexity/noBannedTypes: a tool without settings has no fields
export interface TextForm<F extends Fields = {}, T extends string = 'text'> {
  readonly action: By<F, readonly [label: string, icon: IconSource]>
  readonly fields?: F
  readonly settingsTitle?: string
  readonly settingsSubtitle?: By<F, string>
  /** What one must know before using the tool. */
  readonly warning?: string
  /** A button beside the settings' title. */
  readonly swap?: Action<F, T>
  /** "原始文本" unless given; none for tools that work from their settings alone. */
  readonly texts?: By<F, Texts<T>>
  /** For tools that work on a file: which ones they take. It is given as `file`, and the work begins with the choice. */
  readonly pick?: ResultFileImportFilter
  /** What the button that chooses one says; its kind unless given. */
  readonly pickLabel?: string
  readonly pickHint?: string
  /** Gets the texts and the settings' values by their names. */
  readonly operate: (
    given: Readonly<Record<T, LongText>> & Values<F> & { readonly file: File },
    signal: AbortSignal,
    /** Tells how far long work is, from 0 to 1. */
    report: (progress: number) => void,
  ) => string | TextResult | Promise<string | TextResult>
  readonly result?: By<F, ResultLook>
  /** The notice after success. */
  readonly done?: string | ((result: string) => string | Notice)
  /** The notice while it works, where that takes long. */
  readonly working?: By<F, string>
  /** What stands before a failure that is no sentence by itself. */
  readonly failed?: By<F, string>
  /** Whether the last result stays when a run fails. */
  readonly onError?: 'keep' | 'clear'
  /** Whether a changed setting takes the last result away, or which ones do. */
  readonly dropsResult?: true | readonly (keyof F & string)[]
  /** Offers to put the result in the place of the first text, for another pass. */
  readonly reusable?: true
  /** What else a changed setting does. */
  readonly changed?: { readonly [Name in keyof F]?: (page: TextFormState<F, T>, shown: Shown<F>[Name]) => void }
  /** In place of the button that empties everything. It may be another one while there is a result. */
  readonly secondary?: SecondaryAction<F, T> | ((hasResult: boolean) => SecondaryAction<F, T>)
}

interface Action<F extends Fields, T extends string> {
  readonly label: string
  readonly run: (page: TextFormState<F, T>) => void
}

interface SecondaryAction<F extends Fields, T extends string> extends Action<F, T> {
  readonly needsResult?: boolean
}

export interface TextFormState<F extends Fields, T extends string> {
  readonly form: Form<F>
  readonly texts: Readonly<Record<T, TextInput>>
  readonly task: ToolTask<TextResult>
  /** Copies the result. */
  readonly copy: () => unknown
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has types of its own
type AnyForm = TextForm<any, any>
type Given = Parameters<AnyForm['operate']>[0]

/** One row of a family's table. Its types follow from its fields and texts. */
// biome-ignore lint/complexity/noBannedTypes: a tool without settings has no fields
export function textForm<F extends Fields = {}, T extends string = 'text'>(row: TextForm<F, T>): AnyForm {
  return row
}

/** For tools whose second button copies the result. */
export const copyResult = {
  label: '复制结果',
  needsResult: true,
  run: ({ copy }: Pick<TextFormState<Fields, never>, 'copy'>) => copy(),
}

const noFields: Fields = {}

type KeptTexts = Readonly<Record<string, string | undefined>>
const oneText: Texts = { text: { title: '原始文本', hint: '输入或粘贴文本' } }

/** The page of every tool of a table. */
export function TextFormPage({ tool, rows }: ToolPageProps & { rows: Readonly<Record<string, AnyForm>> }) {
  const row = rows[tool.id]
  if (!row) throw new Error(`no form for the tool ${tool.id}`)
  const found = useFoundInTab<KeptTexts>('texts')
  const form = useForm(row.fields ?? noFields, () => Object.values(texts).some(leftText))
  const sources: Texts = by(row.texts ?? oneText, form)
  const [texts] = useState(() => mapValues(sources, ({ start }, name) => new TextInput(found?.[name] ?? start)))
  useTabMemory<KeptTexts>(
    'texts',
    () => mapValues(texts, keptText),
    () => mapValues(texts, leftText),
  )
  const task = useToolTask<TextResult>()
  const filter = row.pick ?? allFiles
  const picked = useOpenedFile(task, {
    filter,
    open: byName(filter),
    mayBeEmpty: true,
    failed: '读取失败：',
  })
  const { text: result = '', file, kind, copy: copied = result, note, renewal } = task.result ?? {}
  const resultLook = by(row.result, form)
  const copy = useCopy(task, resultLook?.copied)
  const page = { form, texts, task, copy: () => copy(copied) }

  useEffect(() => {
    if (!renewal) return
    const timer = setTimeout(() => task.renew(renewal.make()), renewal.at - Date.now())
    return () => clearTimeout(timer)
  }, [renewal, task])

  const followEdit = useEffectEvent((text: string) => {
    if (sources[text]?.dropsResult && (task.result || task.busy)) task.clear()
  })
  useEffect(() => {
    const removers = Object.entries(texts).map(([name, text]) => text.addListener(() => followEdit(name)))
    return () => {
      for (const remove of removers) remove()
    }
  }, [texts])

  /** The first text that is still needed. */
  const missing = () =>
    Object.entries(sources).find(([name, { optional, needsWords }]) => {
      const text = texts[name]
      return !optional && (needsWords ? text?.isBlank : text?.length === 0)
    })?.[1]
  const ready = useSyncExternalStore(
    (redraw) => {
      const removers = Object.values(texts).map((text) => text.addListener(redraw))
      return () => {
        for (const remove of removers) remove()
      }
    },
    () => !missing() || missing()?.missing !== undefined,
  )

  const execute = (file = picked.opened) => {
    const sentence = missing()?.missing
    if (sentence) return task.say(sentence, 'error')
    const { done, onError = 'clear' } = row
    if (row.working) task.say(by(row.working, form), 'plain')
    return task.run(
      async (signal, report) => {
        const contents = mapValues(texts, ({ content }) => content)
        const made = await row.operate({ ...contents, ...form.read(), file } as Given, signal, report)
        return typeof made === 'string' ? { text: made } : made
      },
      {
        done: ({ text, notice }) =>
          notice ??
          (typeof done === 'function' ? done(text) : (done ?? (text ? '处理完成' : nothing('处理完成，结果为空')))),
        failed: by(row.failed, form),
        onError,
      },
    )
  }

  const clear = () => {
    for (const text of Object.values(texts)) text.value = ''
    form.clearTyped()
    picked.change(undefined)
    task.clear()
  }

  const choose = async () => {
    const chosen = await picked.pick()
    if (!chosen) return
    task.clear()
    await execute(chosen)
  }

  const reuse = () => {
    const [text] = Object.values(texts)
    if (text) text.value = result
    task.dropResult()
    task.say('结果已放回输入区')
  }

  const follow = (setting: string, shown: unknown) => {
    if (row.dropsResult === true || row.dropsResult?.includes(setting)) task.dropResult()
    row.changed?.[setting]?.(page, shown)
  }

  const mustPick = row.pick && !picked.opened
  const pickLabel = row.pickLabel ?? (filter === allFiles ? '选择文件' : `选择${filter.label}`)
  const { swap } = row
  const secondary = typeof row.secondary === 'function' ? row.secondary(result !== '') : row.secondary
  const runSecondary = secondary ? () => secondary.run(page) : clear
  return (
    <TextFormFrame
      tool={tool}
      settingsTitle={row.settingsTitle}
      settingsSubtitle={by(row.settingsSubtitle, form)}
      settingsTrailing={
        swap && (
          <IconButton title={swap.label} aria-label={swap.label} onClick={() => swap.run(page)}>
            <SwapVertRounded />
          </IconButton>
        )
      }
      warning={row.warning}
      texts={Object.entries(sources).flatMap(
        ([name, { missing, optional, needsWords, start, dropsResult, ...look }]) => {
          const input = texts[name]
          return input ? [{ ...look, sample: start, input }] : []
        },
      )}
      task={task}
      resultLook={kind ? { ...resultLook, file: kind } : resultLook}
      result={result}
      pick={row.pick && { label: pickLabel, hint: row.pickHint, file: picked.opened, choose }}
      fileContent={file}
      copyContent={copied}
      resultNote={note}
      onReuse={row.reusable && result ? reuse : undefined}
      action={mustPick ? [pickLabel, FileOpenRounded] : by(row.action, form)}
      onAction={() => (mustPick ? choose() : execute())}
      ready={ready}
      secondaryLabel={secondary?.label}
      onSecondary={secondary?.needsResult && !result ? undefined : runSecondary}
    >
      {Object.keys(form.fields).length > 0 && (
        <ToolFields form={form} panelTitle={row.settingsTitle ?? '处理方式'} onChange={follow} />
      )}
    </TextFormFrame>
  )
}

function by<Thing>(given: Thing | ((settings: Form['shown']) => Thing), form: Form): Thing {
  return typeof given === 'function' ? (given as (settings: Form['shown']) => Thing)(form.shown) : given
}

function mapValues<From, To>(
  record: Readonly<Record<string, From>>,
  change: (value: From, name: string) => To,
): Record<string, To> {
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]))
}
