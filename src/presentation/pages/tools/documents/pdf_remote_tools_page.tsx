import AddPhotoAlternateRounded from '@mui/icons-material/AddPhotoAlternateRounded'
import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import PictureAsPdfRounded from '@mui/icons-material/PictureAsPdfRounded'
import UploadFileRounded from '@mui/icons-material/UploadFileRounded'
import { useRef } from 'react'
import { FormatError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { isZip, resultName, stemOf } from '@/domain/services/documents/pdf_files'
import { imageFiles } from '@/platform/files/import_filters'
import { fileService } from '@/platform/workers/documents/file_worker'
import { useForm } from '@/presentation/models/form'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useOpenedFiles } from '@/presentation/models/use_opened_files'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { PickFile } from '@/presentation/widgets/fields/pick_file'
import { SortableList } from '@/presentation/widgets/fields/sortable_list'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { HelpPanel } from '@/presentation/widgets/panels/help_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { pdfTools } from './pdf_tools'
import { runOnline } from './run_online'

const mostBytes = 300 * 1024 * 1024

interface PdfOutput {
  readonly content: Blob
  readonly name: string
  readonly remark?: string
}

const steps = {
  sending: '正在上传文件…',
  working: '服务端处理中，请稍候…',
  fetching: '正在下载处理结果…',
}

/** Sends files to the gateway and saves what comes back. */
export function PdfRemoteToolsPage({ tool }: ToolPageProps) {
  const row = pdfTools[tool.id]
  if (!row) throw new Error(`no PDF tool ${tool.id}`)
  const { takes, settings } = row
  const [most] = takes.most
  const form = useForm(row.fields ?? {})
  const task = useToolTask<PdfOutput>()
  const saved = useResultFile(task)
  const drop = () => {
    task.clear()
    saved.dismiss()
  }
  const { files, opening, add, change } = useOpenedFiles(task, takes, drop)
  const busy = task.busy || opening
  useLongWork(task, saved)
  const bytes = files.reduce((sum, { file }) => sum + file.size, 0)

  const endedAt = useRef(0)
  const run = async () => {
    await task.run(
      async (signal, report) => {
        const [first, ...others] = files.map(({ file }) => file)
        if (!first || files.length < takes.least) throw new FormatError(`请至少选择 ${takes.least} 个 PDF 文件`)
        const call = row.call([first, ...others], form.read())
        if (bytes > mostBytes) throw new FormatError(`所选文件合计超过 ${byteSizeText(mostBytes)}，请减少数量后重试`)
        const { files: results, fileName, remark } = await runOnline(call, { ...steps, task, signal, report })

        const stem = stemOf(first.name)
        const [result, ...more] = results
        if (!result || more.length > 0) {
          const archive = await fileService.run('packResults', [results, stem], signal)
          return { content: new Blob([archive]), name: `${stem}_split.zip` }
        }
        if (row.notSmaller && result.size >= first.size) throw new FormatError(row.notSmaller)
        const ownStem = `${takes.filter === imageFiles ? stem : 'document'}-${row.word}`
        return { content: result, name: resultName(fileName, await isZip(result), ownStem), remark }
      },
      { done: '处理完成，点击「保存结果」按钮保存到本机', onError: 'clear' },
    )
    endedAt.current = performance.now()
  }

  /**
   * The button has just said "停止": a tap meant for that must not take the files away. The button beside it, which saves,
   * works at once.
   */
  const reset = () => {
    if (performance.now() - endedAt.current > 500) change([])
  }

  const save = ({ content, name }: PdfOutput) =>
    saved.save(content, name, /\.zip$/i.test(name) ? 'application/zip' : 'application/pdf', '已保存到')

  const { result } = task
  const takesPictures = takes.filter === imageFiles
  const PickIcon = takesPictures ? AddPhotoAlternateRounded : UploadFileRounded
  const action = result
    ? (['保存结果', DownloadRounded, () => save(result)] as const)
    : files.length > 0
      ? ([task.busy ? '处理中…' : row.action, AutoAwesomeRounded, run] as const)
      : ([takes.pickLabel, PickIcon, add] as const)
  const [label, icon, onPrimary] = action
  const subtitle = typeof settings?.subtitle === 'function' ? settings.subtitle(form.shown) : settings?.subtitle

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={saved}
      primaryLabel={label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={task.busy ? '停止' : files.length > 0 ? '重新选择' : '清空'}
      onSecondary={task.busy ? task.halt : opening ? undefined : reset}
    >
      <ToolSectionPanel
        title={takes.title}
        icon={takesPictures ? ImageRounded : PictureAsPdfRounded}
        subtitle={takes.hint}
        trailing={files.length > 0 && `${files.length} 个 · ${byteSizeText(bytes)}`}
      >
        {files.length === 0 ? (
          <PickFile icon={PickIcon} label={takes.pickLabel} hint={takes.pickHint} busy={busy} onPick={add} />
        ) : (
          <SortableList items={files} nameOf={({ file }) => file.name} onChange={change} disabled={busy}>
            {({ file, thumbnail }) => (
              <FileRow name={file.name} facts={[byteSizeText(file.size)]} thumbnail={thumbnail} />
            )}
          </SortableList>
        )}
        {files.length > 0 && (files.length < most || most === 1) && (
          <Button variant="soft" startIcon={<PickIcon />} disabled={busy} onClick={add}>
            {takes.addLabel}
          </Button>
        )}
      </ToolSectionPanel>
      {result && (
        <ToolSectionPanel title="处理结果" subtitle={result.remark} data-result>
          <FileRow name={result.name} facts={[byteSizeText(result.content.size)]} />
        </ToolSectionPanel>
      )}
      {settings && (
        // Once the files are on their way; until then a refused field takes the focus.
        <div inert={task.progress !== undefined}>
          <ToolSectionPanel title={settings.title} icon={settings.icon} subtitle={subtitle}>
            <ToolFields form={form} panelTitle={settings.title} onChange={drop} />
          </ToolSectionPanel>
        </div>
      )}
      <HelpPanel icon={InfoOutlined} lines={[...row.notes, '文件会上传到服务端处理，处理完成后不做长期留存']} />
    </ToolPageChrome>
  )
}
