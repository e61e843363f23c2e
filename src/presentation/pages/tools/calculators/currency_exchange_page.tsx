import { latestRates } from '@/application/currency_rates'
import { currencies, currencyName, exchangeMoney } from '@/domain/services/calculators/currency'
import { choice, exactNumber } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

const names = Object.fromEntries(currencies.map((code) => [code, `${currencyName(code)} ${code}`]))

const calculators: Calculators = {
  currency: calculator({
    fields: {
      amount: exactNumber('金额', { min: 0.01, max: 1_000_000_000_000, start: '100' }),
      currency: choice('货币', names, { kind: 'list' }),
    },
    async compute(values, signal) {
      const { rates, notes } = await latestRates(signal)
      return exchangeMoney(values, rates, notes)
    },
  }),
}

export const CurrencyExchangePage = ({ tool }: ToolPageProps) => (
  <CalculatorPage tool={tool} calculators={calculators} />
)
