import DownloadRounded from '@mui/icons-material/DownloadRounded'
import FileOpenRounded from '@mui/icons-material/FileOpenRounded'
import ReplayRounded from '@mui/icons-material/ReplayRounded'
import { type ReactNode, useState } from 'react'
import { FormatError, failureText } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { readBytes } from '@/core/read_file'
import { trimEnd } from '@/core/text'
import { byName, type ResultFileImportFilter } from '@/platform/files/import_filters'
import { type TextInput, useTextInput } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { useResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { TextLength } from '@/presentation/widgets/fields/text_length'
import { type TextPreview, TextViews } from '@/presentation/widgets/fields/text_views'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { NotePanel } from '@/presentation/widgets/panels/note_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import type { FileKind } from './file_kinds'
import styles from './text_form_frame.module.css'
import { ToolPageChrome } from './tool_page_chrome'
import { useStoppable } from './use_stoppable'

/** One of the texts that a tool works on, as the page shows it. */
export interface TextLook {
  readonly title: string
  readonly subtitle?: string
  readonly hint?: string
  readonly sample?: string
  readonly icon?: IconSource
  readonly minLines?: number
  readonly maxLines?: number
  readonly monospace?: boolean
  /** Shows its length beside its title. */
  readonly counted?: boolean
  /** Offers to take the text from such a file. */
  readonly importFrom?: ResultFileImportFilter
  /** How such a file becomes a text, unless it is one. */
  readonly importAs?: (bytes: Uint8Array) => string | undefined
  /** What then stands between it and the text that is there; without this it takes that text's place. */
  readonly importAfter?: string
  /** Shows the text as its readers will see it, beside the field that edits it. */
  readonly preview?: TextPreview
}

export interface ResultLook {
  readonly title?: string
  readonly placeholder?: string
  readonly monospace?: boolean
  readonly emphasize?: boolean
  /** Said after copying. */
  readonly copied?: string
  /** Shows the result as its readers will see it. */
  readonly preview?: TextPreview
  /** Without it the result is only copied. */
  readonly file?: FileKind
}

interface TextFormFrameProps extends ToolPageProps {
  settingsTitle?: string
  settingsSubtitle?: string
  settingsTrailing?: ReactNode
  warning?: string
  /** The tool's settings. */
  children?: ReactNode
  texts: readonly (TextLook & { readonly input: TextInput })[]
  task: Pick<ToolTask<unknown>, 'busy' | 'notice' | 'results' | 'progress' | 'say' | 'fail' | 'halt'>
  resultLook?: ResultLook
  /** For tools that work on a file. */
  pick?: {
    readonly label: string
    readonly hint?: string
    readonly file?: File
    readonly choose: () => unknown
  }
  result: string
  /** What the export writes, when it isn't the result as shown. */
  fileContent?: string | Uint8Array<ArrayBuffer>
  /** The same for copying. */
  copyContent?: string
  resultNote?: string
  /** Takes the result as the next text. */
  onReuse?: () => void
  action: readonly [label: string, icon: IconSource]
  onAction: () => unknown
  ready: boolean
  secondaryLabel?: string
  onSecondary?: () => unknown
}

/** Settings, texts, and a result that can be copied and saved. */
export function TextFormFrame(props: TextFormFrameProps) {
  const {
    tool,
    settingsTitle = '处理方式',
    settingsSubtitle,
    settingsTrailing,
    warning,
    children,
    texts,
    pick,
    task,
    ready,
    action,
    onAction,
  } = props
  const { result, fileContent = result, copyContent = result, resultNote, resultLook = {} } = props
  const { onReuse } = props
  const secondary = useStoppable(task, props.secondaryLabel ?? '清空', props.onSecondary)
  const { file: kind, copied, preview: Preview, ...look } = resultLook
  const copy = useCopy(task, copied)
  const file = useResultFile(task)
  const [primaryLabel, primaryIcon] = action

  // The card of a saved file would offer to share what is no longer the result.
  const [lastContent, setLastContent] = useState(fileContent)
  if (fileContent !== lastContent) {
    setLastContent(fileContent)
    file.dismiss()
  }

  const canSave = kind && fileContent
  const footer = (resultNote || canSave || onReuse) && (
    <>
      {resultNote}
      <div className={styles.next}>
        {onReuse && (
          <Button variant="text" startIcon={<ReplayRounded />} onClick={onReuse}>
            继续处理此结果
          </Button>
        )}
        {canSave && (
          <Button
            variant="soft"
            startIcon={<DownloadRounded />}
            onClick={() => file.save(fileContent, kind.name ?? `${tool.id}.${kind.extension}`, kind.type)}
          >
            {kind.label ?? `导出 ${kind.extension.toUpperCase()}`}
          </Button>
        )}
      </div>
    </>
  )

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={primaryLabel}
      primaryIcon={primaryIcon}
      primaryEnabled={ready && !task.busy}
      onPrimary={onAction}
      {...secondary}
    >
      {warning && <NotePanel text={warning} warning />}
      {pick && (
        <ToolSectionPanel title="选择文件" subtitle={pick.hint}>
          {pick.file && <FileRow name={pick.file.name} facts={[byteSizeText(pick.file.size)]} />}
          <Button variant="outlined" startIcon={<FileOpenRounded />} disabled={task.busy} onClick={pick.choose}>
            {pick.file ? '换一个文件' : pick.label}
          </Button>
        </ToolSectionPanel>
      )}
      {children && (
        <div data-testid="text-tool-controls">
          <ToolSectionPanel title={settingsTitle} subtitle={settingsSubtitle} trailing={settingsTrailing}>
            {children}
          </ToolSectionPanel>
        </div>
      )}
      {texts.map(({ title, subtitle, icon, counted, importFrom, importAs, importAfter, preview, ...field }) => {
        const area = <ToolTextArea label={title} minLines={8} maxLines={16} {...field} />
        return (
          <div key={title} data-testid="text-tool-input">
            <ToolSectionPanel
              title={title}
              subtitle={subtitle}
              icon={icon}
              trailing={counted && <TextLength input={field.input} />}
            >
              {importFrom && (
                <ImportText input={field.input} filter={importFrom} read={importAs} after={importAfter} task={task} />
              )}
              {preview ? (
                <TextViews input={field.input} preview={preview}>
                  {area}
                </TextViews>
              ) : (
                area
              )}
            </ToolSectionPanel>
          </div>
        )
      })}
      {Preview && result && (
        <ToolSectionPanel title="预览" data-result>
          <ResultPreview key={result} text={result} preview={Preview} />
        </ToolSectionPanel>
      )}
      <ToolResultPanel
        title="处理结果"
        placeholder={kind ? '完成操作后可在这里检查、复制或导出结果' : '完成操作后可在这里检查和复制结果'}
        {...look}
        value={result}
        onCopy={() => copy(copyContent)}
        footer={footer}
      />
    </ToolPageChrome>
  )
}

function ResultPreview({ text, preview: Preview }: { text: string; preview: TextPreview }) {
  return <Preview source={useTextInput(text)} shown />
}

interface ImportTextProps {
  input: TextInput
  filter: ResultFileImportFilter
  read?: (bytes: Uint8Array) => string | undefined
  after?: string
  task: Pick<ToolTask<unknown>, 'busy' | 'say' | 'fail'>
}

function ImportText({ input, filter, read, after, task }: ImportTextProps) {
  const { pick } = useOpenedFile(task, { filter, open: byName(filter), mayBeEmpty: true, failed: '读取失败：' })
  const take = async () => {
    const file = await pick()
    if (!file) return
    try {
      if (file.size === 0) throw new FormatError('文件是空的，请重新选择')
      const { decodeTextFile } = await import('@/core/text_encoding')
      const bytes = await readBytes(file)
      const text = read?.(bytes) ?? decodeTextFile(bytes)
      const before = after === undefined ? '' : trimEnd(input.value)
      input.value = before ? before + after + text : text
      task.say(`已导入 ${file.name}（${file.size} 字节）`)
    } catch (error) {
      task.say(`导入失败：${failureText(error)}`, 'error')
    }
  }
  return (
    <div>
      <Button variant="outlined" startIcon={<FileOpenRounded />} disabled={task.busy} onClick={take}>
        导入{filter.label}
      </Button>
    </div>
  )
}
