import FlipRounded from '@mui/icons-material/FlipRounded'
import RotateLeftRounded from '@mui/icons-material/RotateLeftRounded'
import RotateRightRounded from '@mui/icons-material/RotateRightRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import { FormatError, readOr } from '@/core/errors'
import { plainNumber } from '@/core/number_text'
import { trim } from '@/core/text'
import { blockOf, type PictureType, pixelsOf } from '@/domain/services/images/image_operations'
import { type Orientation, turning } from '@/domain/services/images/shapes'
import { choice, color, hidden, line, onlyIf, slider, toggle, wholeNumber } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ColourTapLayer } from './colour_tap_layer'
import { aspectOf, CropLayer } from './crop_layer'
import { ImageToolPage } from './image_tool_page'
import { type AnyPictureTool, transformTool } from './picture_tool'

/** One sentence for all that is no such number. */
function whole(label: string, rules: Parameters<typeof wholeNumber>[1]): Field<string, number> {
  const { read = Number, ...field } = wholeNumber(label, rules)
  const refusal = `请输入 ${rules.min} 到 ${rules.max} 之间的整数`
  return { ...field, read: (shown) => readOr(refusal, () => read(shown)) }
}

/** Pictures of whole chats and shop pages are as long as a JPEG can be. */
const side = (label: string) => whole(label, { min: 1, max: 65_500, unit: 'px', half: true })
const adjustment = (label: string) => slider(label, 0, { min: -100, max: 100 })
const percent = (label: string, start: number, min: number, max: number, step = 1) =>
  slider(label, start, { min, max, step, unit: '%' })

const resizedTo = (share: number) => ({
  label: `${share}%`,
  press: (_: unknown, { full }: { full: { width: number; height: number } }) => ({
    width: String(Math.max(1, Math.round((full.width * share) / 100))),
    height: String(Math.max(1, Math.round((full.height * share) / 100))),
  }),
})

const turnBy = (turn: (seen: Orientation) => Orientation) => (shown: { readonly seen: Orientation }) => ({
  seen: turn(shown.seen),
})

const longestWatermark = 60

const watermarkText: Field<string> = {
  ...line('文字', { start: '仅供办理业务使用' }),
  limit: longestWatermark,
  read(shown) {
    const text = trim(shown)
    if (text === '') throw new FormatError('请输入水印文字')
    if (text.length > longestWatermark) throw new FormatError(`水印文字不能超过 ${longestWatermark} 个字`)
    return text
  },
}

const noAdjustment = { brightness: 0, contrast: 0, saturation: 0, warmth: 0 }

const tools: Readonly<Record<string, AnyPictureTool>> = {
  'image-compress': transformTool({
    mode: 'compress',
    done: '压缩',
    preview: 'made',
    fields: {
      way: choice('方式', { quality: '按质量', size: '按大小' }),
      quality: onlyIf('way', 'quality', slider('画质', 75, { min: 10, max: 95, step: 5 })),
      kilobytes: onlyIf('way', 'size', whole('目标大小', { min: 20, max: 20_000, unit: 'KB', start: '500' })),
      type: choice('格式', { same: '保持原格式', 'image/jpeg': 'JPG', 'image/webp': 'WebP' }),
    },
  }),
  'image-resize': transformTool({
    mode: 'resize',
    done: ({ width, height }) => `${width}x${height}`,
    preview: 'source',
    fields: { width: side('宽度'), height: side('高度'), locked: toggle('锁定比例', true) },
    start: ({ full }) => ({ width: String(full.width), height: String(full.height) }),
    follow: (changed, { width, height, locked }, { full }) => {
      if (!locked) return {}
      const [other, value] =
        changed === 'height'
          ? (['width', (Number(plainNumber(height)) * full.width) / full.height] as const)
          : (['height', (Number(plainNumber(width)) * full.height) / full.width] as const)
      return value > 0 ? { [other]: String(Math.max(1, Math.round(value))) } : {}
    },
    buttons: [25, 50, 75, 200].map(resizedTo),
  }),
  'image-crop': transformTool({
    mode: 'crop',
    done: '裁剪',
    preview: 'source',
    layer: CropLayer,
    framed: true,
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
    tells({ box }, { full }) {
      const { width, height } = pixelsOf(box, full)
      return `${width} × ${height}`
    },
    follow(changed, { shape }, { full }) {
      const aspect = changed === 'shape' ? aspectOf(shape, full) : undefined
      if (!aspect) return {}
      const width = Math.min(1, (full.height * aspect) / full.width)
      const height = Math.min(1, full.width / aspect / full.height)
      return { box: { left: (1 - width) / 2, top: (1 - height) / 2, width, height } }
    },
  }),
  'image-convert': transformTool({
    mode: 'convert',
    done: '转换',
    preview: 'made',
    fields: {
      type: choice('格式', { 'image/jpeg': 'JPG', 'image/png': 'PNG', 'image/webp': 'WebP', 'image/gif': 'GIF' }),
      quality: onlyIf('type', ['image/jpeg', 'image/webp'], slider('画质', 92, { min: 10, max: 100 })),
      ground: onlyIf('type', 'image/jpeg', color('透明处底色', '#FFFFFF')),
    },
    start({ type, frames, file, picked }): { type: PictureType } {
      if (frames) return { type: type === 'image/gif' ? 'image/webp' : 'image/gif' }
      return { type: type === 'image/jpeg' && file === picked ? 'image/png' : 'image/jpeg' }
    },
  }),
  'image-rotate-flip': transformTool({
    mode: 'rotateFlip',
    done: '旋转',
    fields: { seen: hidden<Orientation>({ mirrored: false, turns: 0 }) },
    buttons: [
      { label: '左转', icon: RotateLeftRounded, press: turnBy(turning.left) },
      { label: '右转', icon: RotateRightRounded, press: turnBy(turning.right) },
      { label: '左右翻转', icon: FlipRounded, press: turnBy(turning.sideways) },
      { label: '上下翻转', icon: SwapVertRounded, press: turnBy(turning.upsideDown) },
    ],
  }),
  'image-color-adjust': transformTool({
    mode: 'colorAdjust',
    done: '调色',
    fields: {
      brightness: adjustment('亮度'),
      contrast: adjustment('对比度'),
      saturation: adjustment('饱和度'),
      warmth: adjustment('色温'),
    },
    buttons: [{ label: '还原', press: () => noAdjustment }],
  }),
  'image-grayscale': transformTool({
    mode: 'grayscale',
    done: '黑白',
    fields: {
      effect: choice('效果', { grey: '灰度', blackWhite: '纯黑白' }),
      threshold: onlyIf('effect', 'blackWhite', slider('阈值', 128, { min: 1, max: 254 })),
    },
  }),
  'image-invert': transformTool({ mode: 'invert', done: '反色', fields: {} }),
  'image-pixelate': transformTool({
    mode: 'pixelate',
    done: '像素化',
    fields: { size: percent('色块大小', 1.5, 0.5, 10, 0.1) },
    tells: ({ size }, { full }) => `每个色块 ${blockOf(size, full)} 像素`,
  }),
  'image-background': transformTool({
    mode: 'background',
    done: '换底色',
    fields: { ground: color('底色', '#FFFFFF') },
    refuses: ({ isTransparent }) =>
      isTransparent ? undefined : '这张图片没有透明区域，可先用「单色图像抠图」去掉背景',
  }),
  'image-round': transformTool({
    mode: 'round',
    done: '圆角',
    fields: { radius: percent('圆角', 10, 0, 50) },
  }),
  'image-sketch': transformTool({
    mode: 'sketch',
    done: '素描',
    fields: { width: percent('线条粗细', 0.5, 0.1, 2, 0.1), depth: slider('深浅', 2, { min: 1, max: 4, step: 0.5 }) },
  }),
  'image-blur': transformTool({
    mode: 'blur',
    done: '模糊',
    fields: { sigma: percent('模糊程度', 1, 0.1, 5, 0.1) },
  }),
  'image-sharpen': transformTool({
    mode: 'sharpen',
    done: '锐化',
    preview: 'piece',
    fields: {
      strength: percent('强度', 100, 10, 300, 10),
      radius: slider('半径', 1, { min: 0.5, max: 5, step: 0.5, unit: 'px' }),
    },
  }),
  'image-moire-removal': transformTool({
    mode: 'moireRemoval',
    done: '去摩尔纹',
    preview: 'piece',
    fields: { strength: choice('强度', { weak: '弱', medium: '中', strong: '强' }, { start: 'medium' }) },
  }),
  'image-watermark': transformTool({
    mode: 'watermark',
    done: '水印',
    fields: {
      text: watermarkText,
      size: percent('字号', 4, 2, 15, 0.5),
      colour: color('颜色', '#808080'),
      opacity: percent('透明度', 25, 5, 100, 5),
      angle: slider('角度', -30, { min: -90, max: 90, step: 5, unit: '°' }),
      gap: percent('间距', 150, 0, 300, 10),
    },
  }),
  'monochrome-matting': transformTool({
    mode: 'monochromeMatting',
    done: '抠图',
    layer: ColourTapLayer,
    fields: {
      ground: color('背景色（也可点按图片选取）', '#FFFFFF'),
      tolerance: slider('容差', 16, { min: 0, max: 100 }),
      softness: slider('边缘柔和', 60, { min: 1, max: 100 }),
      connected: toggle('只去掉与边缘相连的背景'),
    },
  }),
}

export function ImageTransformPage({ tool }: ToolPageProps) {
  const row = tools[tool.id]
  if (!row) throw new Error(`no picture tool ${tool.id}`)
  return <ImageToolPage tool={tool} row={row} />
}
