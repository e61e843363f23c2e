import { FormatError } from '@/core/errors'
import { plainNumber } from '@/core/number_text'
import type { WantedSize } from '@/platform/images/picture_sets'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { choice, color, entriesOf, lines, onlyIf, several, slider } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { GridLayer } from './grid_layer'
import { ImageToolPage } from './image_tool_page'
import { type AnyPictureTool, pictureTool } from './picture_tool'

const saveLabel = '打包图片'
const iconSizes = [16, 32, 48, 64, 128, 180, 192, 256, 512, 1024]
const mostSizes = 20

/** One size a line, "1920 × 1080". */
const sizes: Field<string, readonly WantedSize[]> = {
  ...lines('尺寸（每行一个，宽 × 高）', { start: '1920 × 1080\n1280 × 720\n800 × 800' }),
  read(shown) {
    const entries = entriesOf(shown)
    if (entries.length === 0) throw new FormatError('请输入尺寸，例如 1920 × 1080')
    if (entries.length > mostSizes) throw new FormatError(`尺寸不能超过 ${mostSizes} 个`)
    return entries.map((entry, index) => {
      // Offices ask for "358像素（宽）×441像素（高）".
      const [width = 0, height = 0, ...more] = entry
        .replace(/像素|px|[宽高（）()]/gi, '')
        .split(/\s*[x×*✕,，\s]\s*/i)
        .map((part) => Number(plainNumber(part)))
      const isSize = [width, height].every((side) => Number.isInteger(side) && side >= 1 && side <= 16_384)
      if (!isSize || more.length > 0) throw new FormatError(`第 ${index + 1} 个尺寸应写成 1920 × 1080 的形式`)
      return { width, height }
    })
  },
}

const tools: Readonly<Record<string, AnyPictureTool>> = {
  'image-split': pictureTool({
    done: '切图',
    saveLabel,
    layer: GridLayer,
    fields: { rows: slider('行', 3, { min: 1, max: 10 }), columns: slider('列', 3, { min: 1, max: 10 }) },
    make: ({ file }, { rows, columns }, signal, report) =>
      pictureService.run('splitPicture', [file, rows, columns, report], signal),
  }),
  'icon-maker': pictureTool({
    done: '图标',
    mode: 'icon',
    saveLabel,
    fields: {
      sizes: several('尺寸', Object.fromEntries(iconSizes.map((size) => [size, String(size)])), [
        '16',
        '32',
        '48',
        '180',
        '192',
        '512',
      ]),
      radius: slider('圆角', 0, { min: 0, max: 50, unit: '%' }),
    },
    make: ({ file }, { sizes, radius }, signal) =>
      pictureService.run('makeIcons', [file, sizes.map(Number), radius], signal),
  }),
  'image-batch-resize': pictureTool({
    done: '多尺寸',
    saveLabel,
    fields: {
      sizes,
      way: choice('方式', { fill: '裁切填满', fit: '完整放入' }),
      ground: onlyIf('way', 'fit', color('底色', '#FFFFFF')),
    },
    make: ({ file }, { sizes, way, ground = '#FFFFFF' }, signal, report) =>
      pictureService.run('makeSizes', [file, sizes, { fill: way === 'fill', ground }, report], signal),
  }),
}

export function ImageBatchPage({ tool }: ToolPageProps) {
  const row = tools[tool.id]
  if (!row) throw new Error(`no picture tool ${tool.id}`)
  return <ImageToolPage tool={tool} row={row} />
}
