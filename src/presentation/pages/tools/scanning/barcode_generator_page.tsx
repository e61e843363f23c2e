import DownloadRounded from '@mui/icons-material/DownloadRounded'
import BarcodeRounded from '@mui/icons-material/ViewWeekRounded'
import { narrow } from '@/core/number_text'
import type { BarcodeFormat } from '@/domain/services/scanning/barcode_symbols'
import * as BarcodeTools from '@/domain/services/scanning/barcode_tools'
import { choice, line, slider, toggle } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import { CodePreview } from './code_preview'

const sample = 'TESSEL-2026'

const fields = {
  format: choice<BarcodeFormat>(
    '条码类型',
    {
      code128: 'Code 128 · 通用文本',
      ean13: 'EAN-13 · 13 位商品码',
      upcA: 'UPC-A · 12 位商品码',
      code39: 'Code 39 · 字母数字',
    },
    { kind: 'list' },
  ),
  content: line('条码内容', { start: sample }),
  width: slider('宽度', 520, { min: 160, max: 1200, step: 20, unit: 'px' }),
  height: slider('高度', 180, { min: 60, max: 500, step: 10, unit: 'px' }),
  drawText: toggle('显示原始文本', true, '在条形码下方绘制可读内容'),
}

export function BarcodeGeneratorPage({ tool }: ToolPageProps) {
  const task = useToolTask<{ bytes: Uint8Array<ArrayBuffer>; mimeType: string }>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const { format, content } = form.shown
  const { result } = task

  const generate = () =>
    task.run(
      () => {
        const { content, format, width, height, drawText } = form.read()
        // No barcode holds the wide digits of Chinese keyboards.
        const svg = BarcodeTools.generate(narrow(content), format, width, height, drawText)
        return { bytes: new TextEncoder().encode(svg), mimeType: 'image/svg+xml' }
      },
      { done: '条形码已生成', onError: 'clear' },
    )
  const save = result && (() => file.save(result.bytes, `barcode-${format}.svg`, result.mimeType))
  const drop = () => {
    task.dropResult()
    file.dismiss()
  }
  const type = (content: string) => {
    form.set('content', content)
    drop()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={result ? '导出 SVG' : '生成条形码'}
      primaryIcon={result ? DownloadRounded : BarcodeRounded}
      onPrimary={save ?? generate}
      secondaryLabel="清空"
      onSecondary={content ? () => type('') : undefined}
    >
      <ToolSectionPanel title="条码类型">
        <ToolFields form={form} names={['format']} onChange={drop} />
      </ToolSectionPanel>
      <ToolSectionPanel title="条码内容">
        <ToolField
          label="条码内容"
          hideLabel
          placeholder={format === 'ean13' ? '6901234567892' : '输入文本或数字'}
          enterKeyHint="go"
          sample={sample}
          value={content}
          onChange={type}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="尺寸与标签">
        <ToolFields form={form} names={['width', 'height', 'drawText']} onChange={drop} />
      </ToolSectionPanel>
      <ToolSectionPanel title="SVG 预览" trailing={<SaveButton label="导出 SVG" onSave={save} />} data-result>
        <CodePreview label="条形码" file={result}>
          生成后在这里预览
        </CodePreview>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
