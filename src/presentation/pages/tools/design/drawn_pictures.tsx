import { useEffect, useRef } from 'react'
import * as ColorTools from '@/core/color_tools'
import { trim } from '@/core/text'
import type { noise } from '@/domain/services/design/drawn_images'
import { drawLabel, type Label } from '@/platform/images/label'
import type { MadeFile } from '@/platform/images/write_picture'
import { designService } from '@/platform/workers/design/design_worker'
import { lettersOn } from '@/presentation/design_system/letters_on'
import { color, line, readPixels, slider, wholeNumber } from '@/presentation/models/fields'
import type { Field, Fields, Shown, Values } from '@/presentation/models/form'
import { useNewest } from '@/presentation/models/use_newest'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import styles from './drawn_pictures.module.css'

/** A tool that draws a picture from its settings alone. */
interface DrawnPicture<F extends Fields = Fields> {
  readonly fields: F
  readonly panels: readonly Panel<F>[]
  /** What else changes with an edited field. */
  readonly follow?: (shown: Shown<F>, before: Shown<F>) => Partial<Shown<F>>
  readonly previewTitle?: string
  readonly preview: (values: Values<F>) => React.ReactNode
  readonly make: (values: Values<F>, signal: AbortSignal) => Promise<MadeFile>
  readonly name: (values: Values<F>) => string
  readonly makeLabel: string
  /** The made picture is looked at first, and this button saves it; else it is saved at once. */
  readonly saveLabel?: string
  readonly done?: (made: MadeFile) => string
  /** Before where the file went. */
  readonly saved?: string
  readonly resetLabel?: string
  /** The field that a reset leaves as it was typed. */
  readonly kept?: keyof F & string
  /** A second button that makes the picture anew takes the place of the reset. */
  readonly makeAgainLabel?: string
}

interface Panel<F extends Fields> {
  readonly title: string
  readonly subtitle?: string
  readonly names: readonly (keyof F & string)[]
  /** Buttons that set several fields at once. */
  readonly presets?: Readonly<Record<string, Partial<Shown<F>>>>
  /** The same for one colour each. */
  readonly swatches?: { readonly name: keyof F & string; readonly colors: readonly string[] }
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings of its own
type AnyDrawnPicture = DrawnPicture<any>

function drawnPicture<F extends Fields>(row: DrawnPicture<F>): AnyDrawnPicture {
  return row
}

/** How large it may be is said of the whole picture, not of a side. */
const side = (label: string, start: number): Field<string, number> => ({
  ...wholeNumber(label, { min: 1, max: 4096, start: String(start), half: true }),
  read: (shown) => readPixels(shown, '请输入有效的整数宽高'),
})

const short = (label: string, start: string, longest: number): Field<string> => ({
  ...line(label, { start, limit: longest }),
  read: (shown) => Array.from(trim(shown)).slice(0, longest).join(''),
})

const sized = (width: number, height: number) => ({ width: String(width), height: String(height) })
const sizeText = ({ width, height }: { width: unknown; height: unknown }) => `${width} × ${height}`
const labelSized = (width: number, height: number) => ({ ...sized(width, height), text: sizeText({ width, height }) })

interface LabelValues {
  readonly text: string
  readonly ground: string
  readonly ink: string
}

const placeholderLabel = ({ width, height, text, ...colors }: LabelValues & { width: number; height: number }) => ({
  ...colors,
  text: text || sizeText({ width, height }),
  size: 0.2,
})
const iconLabel = ({ text, ...colors }: LabelValues) => ({ ...colors, text: text || 'T', size: 0.6 })

export const drawnPictures: Readonly<Record<string, AnyDrawnPicture>> = {
  'placeholder-image-generator': drawnPicture({
    fields: {
      width: side('宽度 px', 1200),
      height: side('高度 px', 630),
      text: short('显示文字', '1200 × 630', 80),
      ground: color('背景颜色', '#E8EDF3', { half: true }),
      ink: color('文字颜色', '#243447', { half: true }),
    },
    panels: [
      {
        title: '图片尺寸',
        names: ['width', 'height'],
        presets: {
          '1200×630': labelSized(1200, 630),
          '1080×1080': labelSized(1080, 1080),
          '1920×1080': labelSized(1920, 1080),
        },
      },
      { title: '文字与颜色', names: ['text', 'ground', 'ink'] },
    ],
    // A label that names the size goes on naming it.
    follow: (shown, before) => (shown.text === sizeText(before) ? { text: sizeText(shown) } : {}),
    preview: (values) => <LabelPreview width={values.width} height={values.height} label={placeholderLabel(values)} />,
    make: (values, signal) =>
      designService.run('placeholder', [values.width, values.height, placeholderLabel(values)], signal),
    name: ({ width, height }) => `placeholder-${width}x${height}.png`,
    makeLabel: '生成并导出 PNG',
    saved: '图片已导出到',
  }),
  'favicon-generator': drawnPicture({
    fields: {
      text: short('图标文字', 'T', 4),
      ground: color('背景颜色', '#1677FF', { half: true }),
      ink: color('文字颜色', '#FFFFFF', { half: true }),
    },
    panels: [
      {
        title: '图标内容',
        subtitle: '导出 16、32、48、180、192、512 像素 PNG 和 Web Manifest',
        names: ['text', 'ground', 'ink'],
      },
    ],
    preview: (values) => <LabelPreview width={512} height={512} label={iconLabel(values)} />,
    make: (values, signal) => designService.run('faviconPackage', [iconLabel(values)], signal),
    name: () => 'favicon-package.zip',
    makeLabel: '生成并导出 ZIP',
    saved: '多尺寸图标已导出到',
  }),
  'solid-color-generator': drawnPicture({
    fields: { width: side('宽度 px', 1080), height: side('高度 px', 1080), color: color('HEX 颜色', '#2F80ED') },
    panels: [
      {
        title: '图片尺寸',
        names: ['width', 'height'],
        presets: {
          '方形 1080': sized(1080, 1080),
          '横图 1920×1080': sized(1920, 1080),
          '竖图 1080×1920': sized(1080, 1920),
        },
      },
      {
        title: '填充颜色',
        names: ['color'],
        swatches: { name: 'color', colors: ['#2F80ED', '#13A36D', '#F04F4F', '#F4B740', '#171A21', '#F7F8FA'] },
      },
    ],
    previewTitle: '画布预览',
    preview: ({ width, height, color }) => (
      <div className={styles.solid} style={{ background: color, ...lettersOn(ColorTools.parseHex(color), 0.337) }}>
        {color}
        <small>
          {width} × {height}
        </small>
      </div>
    ),
    make: ({ width, height, color }, signal) => designService.run('solidPicture', [width, height, color], signal),
    name: ({ width, height, color }) => `solid-${color.slice(1)}-${width}x${height}.png`,
    makeLabel: '生成 PNG',
    saveLabel: '导出 PNG',
    done: ({ width, height }) => `已生成 ${width} × ${height} PNG 图片`,
    makeAgainLabel: '重新生成',
  }),
  'noise-texture-generator': drawnPicture({
    fields: {
      color: color('主颜色 HEX', '#243447'),
      width: slider('宽度', 256, { min: 32, max: 1024 }),
      height: slider('高度', 256, { min: 32, max: 1024 }),
      seed: slider('随机种子', 16, { min: 1, max: 999 }),
      intensity: slider('噪点强度', 0.25, { min: 0, max: 1, step: 0.01 }),
    },
    panels: [{ title: '专业参数', names: ['color', 'width', 'height', 'seed', 'intensity'] }],
    preview: (values) => <NoisePreview settings={values} />,
    make: (values, signal) => designService.run('noisePicture', [values], signal),
    name: () => 'noise-texture-generator.png',
    makeLabel: '生成并准备导出',
    saveLabel: '导出图片',
    done: ({ width, height, bytes }) => `已生成 ${width} × ${height} PNG（${bytes.length} 字节）`,
    resetLabel: '清空',
    kept: 'color',
  }),
}

type NoiseSettings = Parameters<typeof noise>[0]

function NoisePreview({ settings }: { settings: NoiseSettings }) {
  const draw = (settings: NoiseSettings, signal: AbortSignal) => designService.run('noisePicture', [settings], signal)
  const { result } = useNewest('noise', settings, draw, () => {})
  return (
    <div className={styles.texture}>
      {result ? <FilePicture file={result} label="噪点纹理" /> : <EmptyResult text="正在生成…" />}
    </div>
  )
}

/** Drawn by the same hand as the file. */
function LabelPreview({ width, height, label }: { width: number; height: number; label: Label }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const shape = Math.min(20, Math.max(0.05, width / height)) || 1
  useEffect(() => {
    const context = canvas.current?.getContext('2d')
    if (context) drawLabel(context, label)
  })
  return (
    <canvas
      ref={canvas}
      className={styles.label}
      role="img"
      aria-label={label.text}
      width={shape > 1 ? 1024 : 1024 * shape}
      height={shape > 1 ? 1024 / shape : 1024}
    />
  )
}
