import * as ColorTools from '@/core/color_tools'
import { narrow, roundHalfAway } from '@/core/number_text'
import { contrast, contrastJson, contrastText } from '@/domain/services/design/contrast'
import * as Css from '@/domain/services/design/css'
import type { ImageTransformResult } from '@/platform/images/write_picture'
import { designService } from '@/platform/workers/design/design_worker'
import { color, onlyIf, slider, toggle } from '@/presentation/models/fields'
import type { Field, Fields, Values } from '@/presentation/models/form'
import { type FileKind, fileKinds } from '@/presentation/pages/tools/frame/file_kinds'
import { ContrastVerdicts } from './contrast_verdicts'
import { LengthSamples, MovingBox, SampleBox, SizeSamples, Stage, Wearing } from './css_previews'
import styles from './css_tools.module.css'

/** A tool whose text follows its settings: what it writes, and how that looks. */
interface CssTool<F extends Fields = Fields> {
  readonly settingsTitle: string
  readonly fields: F
  readonly write: (values: Values<F>) => string
  /** Gets the last settings that could be read, and what was written of them. */
  readonly preview: (values: Values<F>, css: string) => React.ReactNode
  /** What stands in place of the text as it is copied. */
  readonly result?: (values: Values<F>) => React.ReactNode
  readonly resultTitle?: string
  /** "复制 CSS" unless given. */
  readonly copyLabel?: string
  readonly copied?: string
  /** Said when a field can't be read. */
  readonly unreadable?: string
  /** The main button saves this picture instead of copying. */
  readonly picture?: {
    readonly label: string
    readonly name: string
    readonly make: (values: Values<F>, signal: AbortSignal) => Promise<ImageTransformResult>
  }
  /** The main button only says that the settings work. */
  readonly confirms?: boolean
  /** A button below the text saves it, or what `content` makes instead. */
  readonly file?: FileKind & { readonly content?: (values: Values<F>, text: string) => string }
}

// biome-ignore lint/suspicious/noExplicitAny: each tool has settings of its own
type AnyCssTool = CssTool<any>

function cssTool<F extends Fields>(row: CssTool<F>): AnyCssTool {
  return row
}

const pixels = (label: string, start: number, min: number, max: number) =>
  slider(label, start, { min, max, unit: 'px' })
const percent = (label: string, start: number, max: number) => slider(label, start, { min: 0, max, unit: '%' })
const turn = (label: string, start: number) => slider(label, start, { min: 0, max: 360, unit: '°' })

/** Stands in the report as typed. */
const typedColor = (label: string, start: string): Field<string> => ({
  ...color(label, start, { half: true }),
  read(shown) {
    ColorTools.parseHex(shown)
    return narrow(shown).trim()
  },
})

/** Goes into the CSS as typed: names and functions are colours too. Only "243447" isn't one there. */
const anyColor: Field<string> = {
  ...color('主颜色 HEX', '#243447'),
  read: (shown) =>
    narrow(shown)
      .trim()
      .replace(/^(?=(?:[\da-f]{3}){1,2}$)/i, '#'),
}

/** The parameters that these tools share, each with what it means there. */
const parameter = (letter: 'A' | 'B' | 'C', meaning: string) =>
  slider(`参数 ${letter} · ${meaning}`, letter === 'C' ? 16 : 8, { min: 0, max: 100, step: 0.5 })
const factor = (meaning: string) => slider(meaning, 1.25, { min: 1.05, max: 8, step: 0.05 })

const css = {
  extension: 'css',
  type: 'text/css',
  content: (_: unknown, text: string) => Css.styleSheet(text),
} as const
const shared = { settingsTitle: '专业参数', resultTitle: 'CSS 结果', copied: '结果已复制', confirms: true, file: css }

const boxColor = (typed: string) => ColorTools.readableHex(typed, '#1677FF')

export const cssTools: Readonly<Record<string, AnyCssTool>> = {
  'contrast-checker': cssTool({
    settingsTitle: '文字与背景颜色',
    fields: { ink: typedColor('文字颜色', '#1677FF'), ground: typedColor('背景颜色', '#FFFFFF') },
    write: ({ ink, ground }) => contrastText(ink, ground),
    preview: ({ ink, ground }) => (
      <p className={styles.text} style={{ color: boxColor(ink), backgroundColor: boxColor(ground) }}>
        清晰可读的界面文字
        <br />
        Accessible interface text
      </p>
    ),
    resultTitle: 'WCAG 检测结果',
    result: ({ ink, ground }) => <ContrastVerdicts result={contrast(ink, ground)} />,
    copyLabel: '复制对比度报告',
    copied: '对比度报告已复制',
    unreadable: '请输入有效 HEX 颜色',
    file: {
      ...fileKinds.json,
      name: 'contrast-report.json',
      label: '导出 JSON 报告',
      content: ({ ink, ground }) => contrastJson(ink, ground),
    },
  }),
  'gradient-generator': cssTool({
    settingsTitle: '渐变参数',
    fields: {
      start: color('起始颜色', '#1677FF', { half: true }),
      end: color('结束颜色', '#FFFFFF', { half: true }),
      angle: turn('方向角度', 135),
    },
    write: ({ start, end, angle }) => `background: ${Css.linearGradientCss(start, end, angle)};`,
    preview: (_, css) => <Wearing css={css} className={styles.gradient} />,
    picture: {
      label: '导出 1920×1080 PNG',
      name: 'gradient-1920x1080.png',
      make: ({ start, end, angle }, signal) => designService.run('gradientPicture', [start, end, angle], signal),
    },
  }),
  'box-shadow-generator': cssTool({
    settingsTitle: '阴影参数',
    fields: {
      color: color('阴影颜色', '#1677FF'),
      x: pixels('水平偏移', 0, -40, 40),
      y: pixels('垂直偏移', 8, -40, 40),
      blur: pixels('模糊半径', 24, 0, 80),
      spread: pixels('扩展半径', 0, -20, 40),
      opacity: slider('不透明度', 0.18, { min: 0, max: 1, step: 0.01 }),
      inset: toggle('内阴影', false, '生成 inset 阴影代码'),
    },
    write: Css.boxShadowCss,
    preview: (_, css) => (
      <Stage height={220}>
        <Wearing css={css} className={styles.card}>
          Preview
        </Wearing>
      </Stage>
    ),
  }),
  'border-radius-generator': cssTool({
    settingsTitle: '四角圆角',
    fields: {
      ground: color('起始颜色', '#1677FF', { half: true }),
      ink: color('结束颜色', '#FFFFFF', { half: true }),
      linked: toggle('四角联动', true, '使用同一个圆角值'),
      topLeft: pixels('左上角', 24, 0, 120),
      topRight: onlyIf('linked', false, pixels('右上角', 8, 0, 120)),
      bottomRight: onlyIf('linked', false, pixels('右下角', 24, 0, 120)),
      bottomLeft: onlyIf('linked', false, pixels('左下角', 0, 0, 120)),
    },
    write: ({ topLeft, topRight, bottomRight, bottomLeft }) =>
      Css.borderRadiusCss([topLeft, topRight ?? topLeft, bottomRight ?? topLeft, bottomLeft ?? topLeft]),
    preview: ({ ground, ink }, css) => (
      <Stage height={210}>
        <Wearing css={css} className={styles.rounded} style={{ color: ink, backgroundColor: ground }}>
          Radius
        </Wearing>
      </Stage>
    ),
  }),
  'css-filter-generator': cssTool({
    settingsTitle: '滤镜参数',
    fields: {
      brightness: percent('亮度', 100, 200),
      contrast: percent('对比度', 100, 200),
      saturation: percent('饱和度', 100, 300),
      grayscale: percent('灰度', 0, 100),
      sepia: percent('褐色', 0, 100),
      hue: turn('色相旋转', 0),
      blur: slider('模糊', 0, { min: 0, max: 12, step: 0.1, unit: 'px' }),
    },
    write: Css.cssFilter,
    preview: (_, css) => (
      <div className={styles.filtered}>
        <Wearing css={css}>
          <img src="assets/illustrations/home_creative_card.avif" alt="示例图片" />
        </Wearing>
      </div>
    ),
  }),
  'text-shadow-generator': cssTool({
    ...shared,
    fields: {
      color: anyColor,
      x: parameter('A', '水平偏移'),
      y: parameter('B', '垂直偏移'),
      blur: parameter('C', '模糊'),
      layers: factor('层数'),
    },
    write: ({ layers, ...shadow }) => `text-shadow: ${Css.textShadow({ ...shadow, layers: roundHalfAway(layers) })};`,
    preview: (_, css) => (
      <Stage>
        <Wearing css={css} className={styles.word}>
          Tessel
        </Wearing>
      </Stage>
    ),
  }),
  'css-transform-generator': cssTool({
    ...shared,
    fields: {
      color: anyColor,
      x: parameter('A', '右移'),
      y: parameter('B', '下移'),
      rotation: parameter('C', '旋转角度'),
      scale: factor('缩放比例'),
    },
    write: (settings) => `transform: ${Css.transform(settings)};`,
    preview: ({ color }, css) => <SampleBox css={css} color={boxColor(color)} />,
  }),
  'clip-path-generator': cssTool({
    ...shared,
    fields: {
      color: anyColor,
      top: parameter('A', '上边裁去 %'),
      right: parameter('B', '右边裁去 %'),
      bottom: parameter('C', '下边裁去 %'),
      left: factor('左边裁去 %'),
    },
    write: ({ top, right, bottom, left }) =>
      `clip-path: ${Css.clipPath([
        [50, top],
        [100 - right, 50],
        [50, 100 - bottom],
        [left, 50],
      ])};`,
    preview: ({ color }, css) => <SampleBox css={css} color={boxColor(color)} />,
  }),
  'css-animation-generator': cssTool({
    ...shared,
    fields: {
      color: anyColor,
      start: parameter('A', '起点下移'),
      end: parameter('B', '终点下移'),
      tenths: parameter('C', '时长（0.1 秒）'),
      scale: factor('起点缩放比例'),
    },
    write: ({ start, end, tenths, scale }) => Css.animationCss(...Css.animationSteps(start, end, scale), tenths / 10),
    preview({ color, start, end, tenths, scale }) {
      const [from, to] = Css.animationSteps(start, end, scale)
      return <MovingBox from={from} to={to} seconds={tenths / 10} color={boxColor(color)} />
    },
  }),
  // These two have no use for the other parameters.
  'type-scale-generator': cssTool({
    ...shared,
    fields: { color: anyColor, base: parameter('A', '基准字号'), ratio: factor('每级比例') },
    write: ({ base, ratio }) => Css.typeScaleCss(Css.typeScale(base, ratio)),
    preview: ({ color, base, ratio }) => (
      <SizeSamples sizes={base > 0 ? Css.typeScale(base, ratio) : []} color={boxColor(color)} />
    ),
  }),
  'spacing-scale-generator': cssTool({
    ...shared,
    fields: {
      color: anyColor,
      base: parameter('A', '最小间距'),
      steps: parameter('B', '级数'),
      ratio: factor('每级比例'),
    },
    write: (values) => Css.spacingCss(spacing(values)),
    preview: ({ color, ...values }) => (
      <LengthSamples lengths={values.base > 0 ? spacing(values) : []} color={boxColor(color)} />
    ),
  }),
}

function spacing({ base, steps, ratio }: { base: number; steps: number; ratio: number }): number[] {
  return Css.spacingScale(base, Math.min(20, Math.max(2, roundHalfAway(steps))), ratio)
}
