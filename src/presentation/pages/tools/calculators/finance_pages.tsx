import type { Unit } from '@/core/measures'
import * as rules from '@/data/reference/china_rules'
import { units } from '@/data/reference/units'
import * as Finance from '@/domain/services/calculators/finance'
import { economyUnits } from '@/domain/services/calculators/units'
import { choice, exactNumber, onlyIf, wholeNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'
import { percent, yuan } from './money_fields'

const terms: readonly Unit[] = [
  ['月', '', '1', '期'],
  ['年', '', '12'],
]
const repayment = choice('还款方式', { annuity: '等额本息', principal: '等额本金' })
const { commercial, housingFund } = rules.loanRates

const calculators: Calculators = {
  'loan-calculator': calculator({
    fields: {
      amount: yuan('贷款金额'),
      rate: percent('年利率', 36),
      months: wholeNumber('期数', { unit: '月', units: terms, min: 1, max: 480, start: '12' }),
      repayment,
    },
    compute: Finance.loan,
  }),
  'mortgage-calculator': calculator({
    fields: {
      kind: choice('贷款类型', { commercial: '商业贷款', fund: '公积金贷款', both: '组合贷款' }),
      amount: onlyIf('kind', ['commercial', 'both'], tenThousands('商贷金额', '100')),
      rate: onlyIf('kind', ['commercial', 'both'], percent('商贷利率', 24, commercial.percent)),
      fundAmount: onlyIf('kind', ['fund', 'both'], tenThousands('公积金金额', '60')),
      fundRate: onlyIf('kind', ['fund', 'both'], percent('公积金利率', 24, housingFund.percent)),
      years: wholeNumber('年限', { unit: '年', units: terms, min: 1, max: 30, start: '30' }),
      repayment,
    },
    compute: ({ amount, rate, fundAmount, fundRate, years, repayment }) =>
      Finance.mortgage(
        {
          commercial: amount && rate && { amount, rate },
          housingFund: fundAmount && fundRate && { amount: fundAmount, rate: fundRate },
          years,
          repayment,
        },
        `起始利率：商贷 ${commercial.percent}%（${commercial.since} 起），公积金 ${housingFund.percent}%（${housingFund.since} 起）。请改成合同上的利率`,
      ),
  }),
  'credit-card-apr-calculator': calculator({
    fields: {
      amount: yuan('分期金额'),
      periods: wholeNumber('期数', { unit: '期', min: 2, max: 60, start: '12' }),
      fee: percent('每期费率', 5, '0.6'),
      charged: choice('手续费', { monthly: '每期收取', first: '首期一次收取' }),
    },
    compute: Finance.cardRate,
  }),
  'personal-tax-calculator': calculator({
    fields: {
      salary: yuan('月薪（税前）'),
      insurance: yuan('五险一金个人部分', '0', 0, 100_000),
      deductions: { ...yuan('专项附加扣除', '0', 0, 100_000), note: rules.incomeTax.deductionsHint },
      bonus: yuan('年终奖', '0', 0),
    },
    compute: (values) => Finance.salaryTax(values, rules.incomeTax, new Date()),
  }),
  'investment-return-calculator': calculator({
    fields: {
      way: choice('算什么', { rate: '算收益率', gain: '算收益' }),
      principal: yuan('投入本金'),
      days: wholeNumber('持有天数', { unit: '天', units: units.time.units, min: 1, max: 36_500, start: '365' }),
      end: onlyIf('way', 'rate', yuan('期末金额', undefined, 0)),
      rate: onlyIf('way', 'gain', percent('年化利率', 1000, undefined, -100)),
    },
    compute: Finance.investmentReturn,
  }),
  'fuel-cost-estimator': calculator({
    fields: {
      distance: exactNumber('路程', { unit: 'km', units: units.length.units, min: 0.1, max: 100_000 }),
      use: exactNumber('百公里油耗', { unit: 'L', units: economyUnits.slice(0, 1), min: 0.1, max: 100, start: '8' }),
      price: exactNumber('油价', { unit: '元/L', min: 0.01, max: 100 }),
    },
    compute: Finance.fuelCost,
  }),
  'pension-calculator': calculator({
    fields: {
      year: { ...wholeNumber('退休年份', { min: 2025, max: 2080 }), start: () => String(new Date().getFullYear()) },
      age: wholeNumber('退休周岁', { min: 40, max: 70, start: '60' }),
      years: exactNumber('累计缴费', { unit: '年', units: terms, min: 1, max: 50 }),
      index: exactNumber('平均缴费指数', { min: 0.6, max: 3, start: '1' }),
      base: exactNumber('当地计发基数', { unit: '元/月', min: 0.01, max: 1_000_000_000 }),
      balance: yuan('个人账户余额', undefined, 0, 100_000_000),
    },
    compute: (values) => Finance.pension(values, rules.pension),
  }),
  'work-value-calculator': calculator({
    fields: {
      monthlyPay: yuan('每月到手'),
      bonus: yuan('年终奖', '0', 0),
      weekDays: exactNumber('每周上班', { unit: '天', min: 1, max: 7, start: '5', half: true }),
      onDuty: exactNumber('每天在岗', {
        unit: '小时',
        units: units.time.units,
        min: 1,
        max: 24,
        start: '9',
        half: true,
      }),
      commute: exactNumber('每天通勤', {
        unit: '小时',
        units: units.time.units,
        min: 0,
        max: 12,
        start: '1.5',
        half: true,
      }),
      leave: wholeNumber('年假', { unit: '天', units: units.time.units, min: 0, max: 30, start: '5', half: true }),
    },
    compute: (values) => Finance.workValue(values, rules.workingTime),
  }),
}

function tenThousands(label: string, start: string) {
  return exactNumber(label, { unit: '万元', min: 0.01, max: 100_000, start })
}

const FinancePage = ({ tool }: ToolPageProps) => <CalculatorPage tool={tool} calculators={calculators} />

export {
  FinancePage as CreditCardAprCalculatorPage,
  FinancePage as FinanceCalculatorPage,
  FinancePage as LoanCalculatorPage,
  FinancePage as WorkValueCalculatorPage,
}
