import { pixelsOf } from '@/domain/services/images/image_operations'
import { choice, hidden, onlyIf, slider, toggle, wholeNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { aspectOf, CropLayer } from './crop_layer'
import { type AnyPictureTool, ImageToolPage, pictureTool } from './image_tool_page'

const side = (label: string) => wholeNumber(label, { min: 1, max: 16_384, unit: 'px', half: true })
const resizedBy = (percent: number) => ({
  label: `${percent}%`,
  press: (_: unknown, { full }: { full: { width: number; height: number } }) => ({
    width: String(Math.max(1, Math.round((full.width * percent) / 100))),
    height: String(Math.max(1, Math.round((full.height * percent) / 100))),
  }),
})

const tools: Readonly<Record<string, AnyPictureTool>> = {
  'image-compress': pictureTool({
    mode: 'compress',
    suffix: 'compressed',
    preview: 'made',
    fields: {
      way: choice('方式', { quality: '按质量', size: '按大小' }),
      quality: onlyIf('way', 'quality', slider('画质', 75, { min: 10, max: 95, step: 5 })),
      kilobytes: onlyIf('way', 'size', wholeNumber('目标大小', { min: 20, max: 20_000, unit: 'KB', start: '500' })),
      type: choice('格式', { same: '保持原格式', 'image/jpeg': 'JPG', 'image/webp': 'WebP' }),
    },
  }),
  'image-crop': pictureTool({
    mode: 'crop',
    suffix: 'cropped',
    preview: 'source',
    fields: {
      shape: choice('比例', {
        free: '自由',
        source: '原比例',
        '1:1': '1:1',
        '4:3': '4:3',
        '3:4': '3:4',
        '16:9': '16:9',
        '9:16': '9:16',
      }),
      box: hidden({ left: 0, top: 0, width: 1, height: 1 }),
    },
    layer: CropLayer,
    tells: ({ box }, { full }) => {
      const { width, height } = pixelsOf(box, full)
      return `${width} × ${height}`
    },
    follow: (changed, { shape }, { full }) => {
      const aspect = changed === 'shape' ? aspectOf(shape, full) : undefined
      if (!aspect) return {}
      const width = Math.min(1, (full.height * aspect) / full.width)
      const height = Math.min(1, full.width / aspect / full.height)
      return { box: { left: (1 - width) / 2, top: (1 - height) / 2, width, height } }
    },
  }),
  'image-resize': pictureTool({
    mode: 'resize',
    suffix: ({ width, height }) => `${width}x${height}`,
    preview: 'source',
    fields: { width: side('宽度'), height: side('高度'), locked: toggle('锁定比例', true) },
    start: ({ full }) => ({ width: String(full.width), height: String(full.height) }),
    follow: (changed, { width, height, locked }, { full }) => {
      if (!locked || changed === 'height') {
        const other = Math.round((Number(height) * full.width) / full.height)
        return locked && other > 0 ? { width: String(other) } : {}
      }
      const other = Math.round((Number(width) * full.height) / full.width)
      return other > 0 ? { height: String(other) } : {}
    },
    buttons: [25, 50, 75, 200].map(resizedBy),
  }),
}

export function ImageTransformPage({ tool }: ToolPageProps) {
  const row = tools[tool.id]
  if (!row) throw new Error(`no picture tool ${tool.id}`)
  return <ImageToolPage tool={tool} row={row} />
}
