import DownloadRounded from '@mui/icons-material/DownloadRounded'
import { useMemo } from 'react'
import { numberText } from '@/core/number_text'
import { asFile, validate, withOwnSize } from '@/domain/services/design/svg_preview_tools'
import { rasterize } from '@/platform/images/svg_picture'
import { readPixels, wholeNumber } from '@/presentation/models/fields'
import { type Field, useForm } from '@/presentation/models/form'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useAfterEdit } from '@/presentation/models/text_input'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import styles from './svg_preview_page.module.css'

const sample = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 360">
  <rect width="640" height="360" rx="24" fill="#F3F8F5"/>
  <circle cx="180" cy="180" r="92" fill="#2F80ED"/>
  <path d="M330 105h190v36H330zm0 66h145v28H330zm0 55h175v28H330z" fill="#17212B"/>
</svg>`

const side = (label: string, start: string): Field<string, number> => ({
  ...wholeNumber(label, { min: 1, max: 4096, start, half: true }),
  read: (shown) => readPixels(shown, '请输入有效的 PNG 整数宽高'),
})
const fields = { width: side('宽度 px', '1280'), height: side('高度 px', '720') }

export function SvgPreviewPage({ tool }: ToolPageProps) {
  const source = useTypedText(tool.id, sample)
  const form = useForm(fields)
  /** The picture that is shown; it goes with the next edit. */
  const task = useToolTask<string>()
  const file = useResultFile(task)
  const copy = useCopy(task, 'SVG 源代码已复制')
  useAfterEdit(source, () => {
    task.dropResult()
    file.dismiss()
  })

  const preview = () =>
    task.run(() => withOwnSize(validate(source.value)), {
      done() {
        const { width, height } = validate(source.value)
        return width === undefined || height === undefined
          ? 'SVG 校验通过并已更新预览'
          : `SVG 校验通过 · 声明尺寸 ${numberText(width)} × ${numberText(height)}`
      },
      onError: 'clear',
    })

  const exportPng = async () => {
    let made: Awaited<ReturnType<typeof rasterize>> | undefined
    const svg = await task.run(
      async () => {
        const { width, height } = form.read()
        const svg = withOwnSize(validate(source.value))
        made = await rasterize(svg, width, height)
        return svg
      },
      { failed: 'PNG 生成失败：' },
    )
    if (svg && made) await file.save(made.bytes, `tessel-svg-${made.width}x${made.height}.png`, made.mimeType)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={task.busy ? '正在生成' : '导出 PNG'}
      primaryIcon={DownloadRounded}
      onPrimary={exportPng}
      secondaryLabel="更新预览"
      onSecondary={preview}
    >
      <ToolSectionPanel
        data-result
        title="SVG 画布"
        trailing={
          <>
            <CopyButton label="复制 SVG 源代码" onCopy={() => copy(source.value)} />
            <IconButton
              title="导出 SVG 文件"
              aria-label="导出 SVG 文件"
              onClick={() => file.save(asFile(source.value), 'tessel-image.svg', 'image/svg+xml')}
            >
              <DownloadRounded />
            </IconButton>
          </>
        }
      >
        <div className={styles.canvas}>{task.result ? <SvgPicture svg={task.result} /> : '点击“更新预览”渲染 SVG'}</div>
      </ToolSectionPanel>
      <ToolSectionPanel title="源代码" subtitle="仅在本地解析，不加载外部网络资源">
        <ToolTextArea
          input={source}
          label="源代码"
          hint="<svg>...</svg>"
          sample={sample}
          minLines={10}
          maxLines={18}
          monospace
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="PNG 输出尺寸">
        <ToolFields form={form} onChange={file.dismiss} />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** As an image it runs nothing and fetches nothing. */
function SvgPicture({ svg }: { svg: string }) {
  const file = useMemo(() => ({ bytes: new TextEncoder().encode(svg), mimeType: 'image/svg+xml' }), [svg])
  return <FilePicture file={file} label="SVG 预览" />
}
