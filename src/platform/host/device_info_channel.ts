import { readDeviceSummary } from '../device_summary'

/** Newer than the types, or known to few browsers. */
interface KnownToSome {
  readonly deviceMemory?: number
  getBattery?(): Promise<{ readonly level: number; readonly charging: boolean }>
}

/** What the browser tells of the device; what it keeps to itself is left out. */
export async function inspect(): Promise<Readonly<Record<string, string | number | undefined>>> {
  const { model, system } = await readDeviceSummary()
  const { deviceMemory, getBattery } = navigator as Navigator & KnownToSome
  const battery = await getBattery?.call(navigator).catch(() => undefined)
  const pixels = (length: number) => Math.round(length * devicePixelRatio)
  return {
    设备型号: model || undefined,
    操作系统: system || undefined,
    屏幕分辨率: `${pixels(screen.width)} × ${pixels(screen.height)}`,
    逻辑分辨率: `${screen.width} × ${screen.height}`,
    像素比: Number(devicePixelRatio.toFixed(2)),
    色彩深度: `${screen.colorDepth} 位`,
    触控点数: navigator.maxTouchPoints,
    处理器核心: navigator.hardwareConcurrency,
    图形处理器: graphicsProcessor(),
    // Browsers name no more than 8 GB, some no more than 32.
    运行内存: deviceMemory && `${deviceMemory} GB${deviceMemory >= 8 ? ' 或以上' : ''}`,
    电池: battery && `${Math.round(battery.level * 100)}%${battery.charging ? '，正在充电' : ''}`,
    系统语言: navigator.language,
    时区: Intl.DateTimeFormat().resolvedOptions().timeZone,
  }
}

function graphicsProcessor(): string | undefined {
  const context = new OffscreenCanvas(1, 1).getContext('webgl')
  const names = context?.getExtension('WEBGL_debug_renderer_info')
  const name = names && context?.getParameter(names.UNMASKED_RENDERER_WEBGL)
  context?.getExtension('WEBGL_lose_context')?.loseContext()
  return name || undefined
}
