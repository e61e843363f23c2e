import type { ToolPages } from '@/presentation/routing/tool_pages'

const units = () => import('./unit_converter_page').then((m) => m.UnitConverterPage)

export const pages: ToolPages = {
  'angle-converter': units,
  'area-converter': units,
  'data-size-converter': units,
  'density-converter': units,
  'energy-converter': units,
  'force-converter': units,
  'fuel-economy-converter': units,
  'length-converter': units,
  'power-converter': units,
  'pressure-converter': units,
  'speed-converter': units,
  'temperature-converter': units,
  'time-converter': units,
  'volume-converter': units,
  'weight-converter': units,
}
