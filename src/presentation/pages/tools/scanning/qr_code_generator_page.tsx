import DownloadRounded from '@mui/icons-material/DownloadRounded'
import QrCode2Rounded from '@mui/icons-material/QrCode2Rounded'
import type { QrCodeImageResult, QrCorrection } from '@/domain/services/scanning/qr_code_image_tools'
import { codeService } from '@/platform/workers/scanning/code_worker'
import { choice, line, lines, readPixels } from '@/presentation/models/fields'
import { type Field, useForm } from '@/presentation/models/form'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CodePreview } from './code_preview'

const size: Field<string, number> = {
  ...line('输出尺寸 px', { start: '512' }),
  control: { kind: 'line', inputMode: 'numeric' },
  read: (shown) => readPixels(shown, '请输入有效的输出尺寸'),
}
/** Read when the code is drawn, after its content. */
const color = (label: string, start: string): Field<string> => ({
  label,
  start,
  half: true,
  control: { kind: 'color' },
})

const fields = {
  content: lines('文本、网址或联系方式', { start: 'https://example.com' }),
  correction: choice<QrCorrection>(
    '纠错等级',
    { low: 'L', medium: 'M', quartile: 'Q', high: 'H' },
    { start: 'medium' },
  ),
  size,
  foreground: color('前景色', '#111111'),
  background: color('背景色', '#FFFFFF'),
}

export function QrCodeGeneratorPage({ tool }: ToolPageProps) {
  const task = useToolTask<QrCodeImageResult>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { result, busy } = task

  const generate = () =>
    task.run(
      (signal) => {
        const { content, correction, size, foreground, background } = form.read()
        return codeService.run('generateQrCode', [content, correction, size, foreground, background], signal)
      },
      { done: ({ moduleCount, size }) => `二维码已生成 · ${moduleCount} 模块 · ${size} px`, onError: 'clear' },
    )
  const save = result && (() => file.save(result.bytes, `qrcode-${result.size}.png`, 'image/png'))
  /** A code of earlier settings must not be taken for one of these. */
  const drop = () => {
    if (result || busy) task.clear()
    file.dismiss()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={busy ? '处理中' : result ? '下载二维码' : '生成二维码'}
      primaryIcon={result ? DownloadRounded : QrCode2Rounded}
      onPrimary={save ?? generate}
      secondaryLabel="导出 PNG"
      onSecondary={save}
    >
      <ToolSectionPanel title="二维码预览" data-result>
        <CodePreview label="二维码" square file={result && { bytes: result.bytes, mimeType: 'image/png' }}>
          <QrCode2Rounded style={{ fontSize: 120, opacity: 0.4 }} />
        </CodePreview>
      </ToolSectionPanel>
      <ToolSectionPanel title="编码内容">
        <ToolFields form={form} names={['content']} onChange={drop} />
      </ToolSectionPanel>
      <ToolSectionPanel title="输出设置" subtitle="自动保留标准 4 模块静区">
        <ToolFields form={form} names={['correction', 'size', 'foreground', 'background']} onChange={drop} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
