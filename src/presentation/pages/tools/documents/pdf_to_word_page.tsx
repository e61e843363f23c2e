import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import PictureAsPdfRounded from '@mui/icons-material/PictureAsPdfRounded'
import UploadFileRounded from '@mui/icons-material/UploadFileRounded'
import { AuthSessionController } from '@/application/auth_session_controller'
import { FormatError } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { convertDocument } from '@/data/remote/pdf_functions_api'
import { checkPdf, isZip } from '@/domain/services/documents/pdf_files'
import { pdfFiles } from '@/platform/files/import_filters'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickFile } from '@/presentation/widgets/fields/pick_file'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { HelpPanel } from '@/presentation/widgets/panels/help_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { runOnline } from './run_online'

const mostBytes = 50 * 1024 * 1024
const wordType = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document'

const steps = {
  sending: '正在上传 PDF…',
  working: '服务端转换中，请稍候…',
  fetching: '正在下载转换结果…',
}

const help = [
  '转换在云端完成，处理后立即返回，文件不做长期留存',
  '文本型 PDF 转换效果最佳；扫描件建议先做 OCR',
  '转换结果为 .docx，可用 Word / WPS 打开编辑',
]

async function open(file: File): Promise<File> {
  if (file.size > mostBytes)
    throw new FormatError(`文件超过 50 MB 限制（当前 ${byteSizeText(file.size)}），请压缩后再试`)
  await checkPdf(file)
  return file
}

interface Converted {
  readonly document: Blob
  readonly remark?: string
}

/** Has the gateway make a Word document of a PDF. */
export function PdfToWordPage({ tool }: ToolPageProps) {
  const task = useToolTask<Converted>()
  const saved = useResultFile(task)
  const { opened: file, ...files } = useOpenedFile(task, {
    filter: pdfFiles,
    open,
    mayBeEmpty: true,
    failed: '读取失败：',
  })
  const { busy, result } = task
  useLongWork(task, saved, '转换')

  const pick = async () => {
    if (!(await AuthSessionController.ensureLoginForAction('登录后即可使用 PDF 转 Word'))) return
    if (!(await files.pick())) return
    task.clear()
    saved.dismiss()
  }

  const convert = (file: File) =>
    task.run(
      async (signal, report) => {
        const { files, remark } = await runOnline(convertDocument(file), { ...steps, task, signal, report })
        const [document] = files
        if (!document || !(await isZip(document))) throw new FormatError('转换结果不是有效的 Word 文档，请重试')
        return { document, remark }
      },
      { done: '转换完成，点击「保存 Word 文档」按钮下载', failed: '转换失败：', onError: 'clear' },
    )

  const name = `${file?.name.replace(/\.pdf$/i, '')}.docx`
  const action = !file
    ? (['选择 PDF 文件', UploadFileRounded, pick] as const)
    : result
      ? (['保存 Word 文档', DownloadRounded, () => saved.save(result.document, name, wordType, '已保存到')] as const)
      : ([busy ? '转换中…' : '开始转换', AutoAwesomeRounded, () => convert(file)] as const)
  const [label, icon, onPrimary] = action

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={saved}
      primaryLabel={label}
      primaryIcon={icon}
      onPrimary={onPrimary}
      secondaryLabel={busy ? '停止' : file && '更换 PDF'}
      onSecondary={busy ? task.halt : pick}
    >
      <ToolSectionPanel
        title="PDF 转 Word"
        icon={PictureAsPdfRounded}
        subtitle="上传后云端转换，最大 50 MB · 保留原文档排版"
      >
        {file ? (
          <FileRow name={file.name} facts={[byteSizeText(file.size)]} />
        ) : (
          <PickFile
            icon={PictureAsPdfRounded}
            label="点击选择 PDF 文件"
            hint="仅支持 .pdf 格式，单个文件不超过 50 MB"
            busy={busy}
            onPick={pick}
          />
        )}
      </ToolSectionPanel>
      {result && (
        <ToolSectionPanel title="转换结果" subtitle={result.remark} data-result>
          <FileRow name={name} facts={[byteSizeText(result.document.size)]} />
        </ToolSectionPanel>
      )}
      <HelpPanel title="转换说明" icon={InfoOutlined} lines={help} />
    </ToolPageChrome>
  )
}
