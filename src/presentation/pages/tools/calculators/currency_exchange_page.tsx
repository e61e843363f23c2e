import { latestRates } from '@/application/currency_rates'
import { FormatError } from '@/core/errors'
import { Exact, plain } from '@/core/exact'
import { currencies, currencyName, exchangeMoney, readAmount } from '@/domain/services/calculators/currency'
import { choice, line, required } from '@/presentation/models/fields'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { CalculatorPage, type Calculators, calculator } from './calculator_page'

const [least, most] = [Exact.of('0.01'), Exact.of(1_000_000_000_000)]
const names = Object.fromEntries(currencies.map((code) => [code, `${currencyName(code)} ${code}`]))

const calculators: Calculators = {
  currency: calculator({
    isOfToday: true,
    fields: {
      amount: required(line('金额', { start: '100', inputMode: 'decimal' })),
      currency: choice('货币', names, { kind: 'list' }),
    },
    async compute({ amount, currency }, signal) {
      const given = readAmount(amount, currency)
      if (!given) throw new FormatError('金额不是有效的数字')
      if (given.amount.isBelow(least) || given.amount.isAbove(most)) {
        throw new FormatError(`金额必须在 ${plain(least)} 到 ${plain(most)} 之间`)
      }
      const { rates, notes } = await latestRates(signal)
      return exchangeMoney(given, rates, notes)
    },
  }),
}

export const CurrencyExchangePage = ({ tool }: ToolPageProps) => (
  <CalculatorPage tool={tool} calculators={calculators} />
)
