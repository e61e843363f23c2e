import type { ToolPages } from '@/presentation/routing/tool_pages'

const units = () => import('./unit_converter_page').then((m) => m.UnitConverterPage)
const health = () => import('./health_pages').then((m) => m.HealthCalculatorPage)
const finance = () => import('./finance_pages').then((m) => m.FinanceCalculatorPage)

export const pages: ToolPages = {
  'angle-converter': units,
  'area-converter': units,
  'bmi-calculator': health,
  'credit-card-apr-calculator': finance,
  'data-size-converter': units,
  'density-converter': units,
  'energy-converter': units,
  'force-converter': units,
  'fuel-cost-estimator': finance,
  'fuel-economy-converter': units,
  'investment-return-calculator': finance,
  'length-converter': units,
  'loan-calculator': finance,
  'menstrual-calculator': health,
  'mortgage-calculator': finance,
  'pension-calculator': finance,
  'personal-tax-calculator': finance,
  'power-converter': units,
  'pregnancy-calculator': health,
  'pressure-converter': units,
  'speed-converter': units,
  'temperature-converter': units,
  'time-converter': units,
  'volume-converter': units,
  'weight-converter': units,
  'work-value-calculator': finance,
}
