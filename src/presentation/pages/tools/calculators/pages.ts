import { type ToolPages, whenLoaded } from '@/presentation/routing/tool_pages'

const unitConverter = () => import('./unit_converter_page').then((m) => m.UnitConverterPage)
const measurementTool = () => import('./unit_converter_page').then((m) => m.MeasurementToolPage)
const financeCalculator = () => import('./finance_pages').then((m) => m.FinanceCalculatorPage)
const fourthBatchCalculation = () => import('./everyday_pages').then((m) => m.FourthBatchCalculationPage)
const displayCalculator = () => import('./everyday_pages').then((m) => m.DisplayCalculatorPage)
const fifthBatchMath = () => import('./mathematics_page').then((m) => m.FifthBatchMathPage)
const randomLottery = () => import('./random_lottery_page').then((m) => m.RandomLotteryPage)

export const pages: ToolPages = {
  'angle-converter': unitConverter,
  'area-converter': measurementTool,
  'aspect-ratio-calculator': displayCalculator,
  'average-calculator': fourthBatchCalculation,
  'bill-tip-splitter': fifthBatchMath,
  'bmi-calculator': () => import('./health_pages').then((m) => m.BmiCalculatorPage),
  'competition-grouping': () => import('./competition_grouping_page').then((m) => m.CompetitionGroupingPage),
  'compound-interest-calculator': fifthBatchMath,
  'credit-card-apr-calculator': () => import('./finance_pages').then((m) => m.CreditCardAprCalculatorPage),
  currency: () => import('./currency_exchange_page').then((m) => m.CurrencyExchangePage),
  'data-size-converter': unitConverter,
  'density-converter': unitConverter,
  'discount-profit-calculator': fifthBatchMath,
  'energy-converter': measurementTool,
  'force-converter': unitConverter,
  'fraction-calculator': fifthBatchMath,
  'fuel-consumption-calculator': () => import('./everyday_pages').then((m) => m.FuelConsumptionCalculatorPage),
  'fuel-cost-estimator': financeCalculator,
  'fuel-economy-converter': unitConverter,
  'gcd-lcm-calculator': fifthBatchMath,
  'investment-return-calculator': financeCalculator,
  'length-converter': unitConverter,
  'loan-calculator': () => import('./finance_pages').then((m) => m.LoanCalculatorPage),
  'matrix-calculator': fifthBatchMath,
  'menstrual-calculator': () => import('./health_pages').then((m) => m.MenstrualCalculatorPage),
  'lucky-wheel': randomLottery,
  'menstrual-record': () =>
    import('./menstrual_record_page').then((m) => whenLoaded(m.MenstrualRecordPage, m.cycleRecords)),
  'mortgage-calculator': financeCalculator,
  'pace-calculator': fourthBatchCalculation,
  'pension-calculator': financeCalculator,
  'percentage-calculator': fourthBatchCalculation,
  'permutation-combination-calculator': fifthBatchMath,
  'personal-tax-calculator': financeCalculator,
  'power-converter': unitConverter,
  'pregnancy-calculator': () => import('./health_pages').then((m) => m.PregnancyCalculatorPage),
  'pressure-converter': unitConverter,
  'prime-factor-calculator': fifthBatchMath,
  'quadratic-equation-calculator': fifthBatchMath,
  'random-lottery': randomLottery,
  'scientific-calculator': fifthBatchMath,
  'screen-ppi-calculator': displayCalculator,
  'speed-converter': measurementTool,
  'temperature-converter': measurementTool,
  'time-converter': measurementTool,
  'volume-converter': measurementTool,
  'weight-converter': unitConverter,
  'work-value-calculator': () => import('./finance_pages').then((m) => m.WorkValueCalculatorPage),
}
